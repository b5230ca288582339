// The graphics driver keeps a few blocks for good, and is unloaded before the leak check could name it.
#if __has_feature(address_sanitizer)
extern "C" const char* __lsan_default_suppressions();

extern "C" const char* __lsan_default_suppressions()
{
    return "leak:<unknown module>\n";
}
#endif
