using System.Runtime.InteropServices;
using Velmora.Desktop;

namespace Velmora.Tests;

public sealed partial class CodePrecompilerTests
{
    [Fact]
    public void Functions_of_missing_libraries_are_skipped() =>
        CodePrecompiler.TryCompile(((Action)CallMissingLibrary).Method);

    [LibraryImport("missing library")]
    private static partial void CallMissingLibrary();
}
