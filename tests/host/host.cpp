/*
 * Calls the library through its public header and exits with the result.
 */
#include <voran/voran.h>

int main() { return VORAN::GetActiveDocument(); }
