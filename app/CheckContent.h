#pragma once

/// Names every mistake in the content. True if there is none.
bool CheckContent();
