# g++ 12 reports overlaps, overruns and unset values inside the standard library that are not there.
# Each such warning is switched off for the files in which it errs, and stays on everywhere else.

# brimhold_false_alarm(WARNING TARGET files...)
function(brimhold_false_alarm warning target)
    list(TRANSFORM ARGN PREPEND ${PROJECT_SOURCE_DIR}/)
    set_property(SOURCE ${ARGN} TARGET_DIRECTORY ${target}
                 APPEND PROPERTY COMPILE_OPTIONS -Wno-${warning})
endfunction()

brimhold_false_alarm(maybe-uninitialized brimhold_content tools/content/art/templates/template.cpp)
brimhold_false_alarm(maybe-uninitialized brimhold_login src/login/title/title_screen.cpp)
brimhold_false_alarm(maybe-uninitialized brimhold_shop src/shop/market/draw_tab.cpp)
