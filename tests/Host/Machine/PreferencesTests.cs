namespace Orrik.Host.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly TestFolder folder = new();
    string Path => folder.File("preferences.json");

    public void Dispose() => folder.Dispose();

    [Fact]
    public void All_types_of_values_are_restored_exactly()
    {
        var first = new FilePreferences(Path);
        first.SetInt("whole", int.MinValue);
        first.SetFloat("one", 1);
        first.SetFloat("third", 1f / 3);
        first.SetFloat("none", float.NaN);
        first.SetString("text", "星 \"★\"\n");
        first.SetString("gone", "x");
        first.Delete("gone");
        first.Flush();

        var second = new FilePreferences(Path);
        Assert.Equal(int.MinValue, second.GetInt("whole"));
        Assert.Equal(
            (1f, 1f / 3, float.NaN),
            (second.GetFloat("one"), second.GetFloat("third"), second.GetFloat("none"))
        );
        Assert.Equal("星 \"★\"\n", second.GetString("text"));
        Assert.False(second.Has("gone"));
        Assert.Equal(7, second.GetInt("one", 7));

        second.DeleteAll();
        second.Flush();
        Assert.False(new FilePreferences(Path).Has("whole"));
    }

    [Fact]
    public void Changes_are_saved_automatically_and_those_of_one_frame_together()
    {
        using var host = GameHost.CreateForTests();
        var preferences = new FilePreferences(Path);
        preferences.SetInt("login", 5);
        Thread.Sleep(700); // A long frame.
        Assert.False(File.Exists(Path));
        preferences.SetInt("secret", 6);
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    host.Step();
                    return File.Exists(Path);
                },
                TimeSpan.FromSeconds(10)
            )
        );
        var saved = new FilePreferences(Path);
        Assert.Equal((5, 6), (saved.GetInt("login"), saved.GetInt("secret")));
    }

    [Fact]
    public void The_file_is_complete_at_every_moment_of_a_write()
    {
        var preferences = new FilePreferences(Path);
        void Write(int round)
        {
            preferences.SetString("big", new((char)('a' + round % 26), 300_000));
            preferences.Flush();
        }
        Write(0);
        var writer = Task.Run(() =>
        {
            for (var round = 1; round < 60; round++)
                Write(round);
        });
        var reads = 0;
        for (; !writer.IsCompleted; reads++)
        {
            // If the process ended now, the next start would read this content.
            var text = new FilePreferences(Path).GetString("big");
            Assert.Equal(300_000, text.Length);
            Assert.Equal(-1, text.AsSpan().IndexOfAnyExcept(text[0]));
        }
        Assert.True(reads > 1);
        Assert.False(File.Exists(Path + ".damaged"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"Numbers\":{\"a\":1},\"Fract")]
    [InlineData("{\"Numbers\":{\"a\":\"x\"}}")]
    [InlineData("null")]
    public void A_damaged_file_is_kept_and_replaced_by_a_new_one(string damaged)
    {
        File.WriteAllText(Path, damaged);
        var preferences = new FilePreferences(Path);
        Assert.False(preferences.Has("a"));
        preferences.SetInt("a", 2);
        preferences.Flush();
        Assert.Equal(damaged, File.ReadAllText(Path + ".damaged"));
        Assert.Equal(2, new FilePreferences(Path).GetInt("a"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0")]
    public void A_damaged_file_is_restored_from_its_copy(string damaged)
    {
        var first = new FilePreferences(Path, isSecret: true);
        first.SetString("token", "t");
        first.Flush();
        // The copy must still exist after it was used.
        for (int i = 0; i < 2; i++)
        {
            File.WriteAllText(Path, damaged);
            Assert.Equal("t", new FilePreferences(Path, isSecret: true).GetString("token"));
        }
        Assert.Equal("t", new FilePreferences(Path, isSecret: true).GetString("token"));
    }

    [Fact]
    public void Only_the_current_user_can_read_secret_preferences()
    {
        if (OperatingSystem.IsWindows())
            return;
        var secrets = new FilePreferences(Path, isSecret: true);
        secrets.SetString("api_token", "t");
        secrets.Flush();
        foreach (var file in Directory.GetFiles(folder.Path))
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        Assert.Equal("t", new FilePreferences(Path, isSecret: true).GetString("api_token"));
    }

    [Fact]
    public void A_failed_write_is_repeated()
    {
        Directory.CreateDirectory(Path);
        File.WriteAllText(System.IO.Path.Combine(Path, "blocks the path"), "");
        var preferences = new FilePreferences(Path);
        preferences.SetInt("a", 3);
        preferences.Flush();
        Directory.Delete(Path, recursive: true);
        preferences.Flush();
        Assert.Equal(3, new FilePreferences(Path).GetInt("a"));
    }
}
