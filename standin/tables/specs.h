// Which tables and columns the client is sent, and the check that the tables fit together.
#pragma once

#include "standin/tables/table.h"

namespace brimhold::standin {

// The members "fieldSpecX" and "dataSpecX" of every table X, and "dataSpecAction".
Json specTexts(const Tables& tables, Language language);

// A number above 0 that changes with the language, the columns and any of the tables' files.
int specVersion(const Tables& tables, Language language);

// Throws TsvError at the first row that lacks something or names something that is not there.
void checkTables(const Tables& tables);

}  // namespace brimhold::standin
