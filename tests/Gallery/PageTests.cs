using Orrik.Host;

namespace Velmora.Gallery;

public class PageTests
{
    public static TheoryData<string> Pages => [.. Page.All.Select(Page.GetName)];

    /// <summary>Also saves the images in the folder of the build output, for people to look at.</summary>
    [Theory, MemberData(nameof(Pages))]
    public void Each_page_is_drawn_without_errors(string name)
    {
        var errors = new List<string>();
        Log.Sink = (level, text) =>
        {
            if (level >= LogLevel.Error)
                errors.Add(text);
        };
        try
        {
            Screenshots.Take(
                Page.All.First(page => Page.GetName(page) == name),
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
