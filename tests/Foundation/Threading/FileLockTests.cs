using Orrik.Foundation;

namespace Velmora.Tests;

public class FileLockTests
{
    [Fact]
    public void The_lock_is_in_use_until_it_is_disposed()
    {
        var folder = Directory.CreateTempSubdirectory("lock-");
        var path = Path.Combine(folder.FullName, "lock");
        using (FileLock.TryAcquire(path))
            Assert.Null(FileLock.TryAcquire(path));
        using (var secondLock = FileLock.TryAcquire(path))
            Assert.NotNull(secondLock);

        // A file that can't be opened is an error and doesn't count as locked.
        Assert.ThrowsAny<Exception>(() => FileLock.TryAcquire(folder.FullName));
        Assert.ThrowsAny<IOException>(() => FileLock.TryAcquire(path + "/below a file"));
        folder.Delete(recursive: true);
    }
}
