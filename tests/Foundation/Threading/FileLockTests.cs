using Orrik.Foundation;

namespace Velmora.Tests;

public class FileLockTests
{
    [Fact]
    public void One_has_it_until_it_lets_go()
    {
        var folder = Directory.CreateTempSubdirectory("lock-");
        var path = Path.Combine(folder.FullName, "lock");
        using (FileLock.TryTake(path))
            Assert.Null(FileLock.TryTake(path));
        using (var again = FileLock.TryTake(path))
            Assert.NotNull(again);

        // What can't be opened is taken by nobody.
        Assert.ThrowsAny<Exception>(() => FileLock.TryTake(folder.FullName));
        Assert.ThrowsAny<IOException>(() => FileLock.TryTake(path + "/below a file"));
        folder.Delete(recursive: true);
    }
}
