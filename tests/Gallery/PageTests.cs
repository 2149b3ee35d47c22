using Orrik.Host;

namespace Velmora.Gallery;

public class PageTests
{
    public static TheoryData<string> Pages => [.. Page.All.Select(Page.NameOf)];

    /// <summary>Draws every page into the folder of all that is built, for people to look at.</summary>
    [Theory, MemberData(nameof(Pages))]
    public void Is_drawn_without_faults(string name)
    {
        var errors = new List<string>();
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Error)
                errors.Add(text);
        };
        try
        {
            Shots.Take(
                Page.All.First(page => Page.NameOf(page) == name),
                Path.Combine(AppContext.BaseDirectory, "../../..")
            );
        }
        finally
        {
            Log.Sink = null;
        }
        Assert.Empty(errors);
    }
}
