using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class WebPageTests : IDisposable
{
    readonly PopupWorld world = new();
    readonly MemoryDevice device = new();

    public WebPageTests() => Machine.Device = device;

    public void Dispose()
    {
        ServiceInfo.Instance.PoliciesUrl = null;
        Machine.Device = new MemoryDevice();
        world.Dispose();
    }

    /// <summary>An address may carry a login behind its question mark, which nobody should read over the player's shoulder.</summary>
    [Fact]
    public void APageOpensInTheBrowser()
    {
        var told = "";
        var popup = NewWebViewPopup.Create("https://server/event", [new("a", "x y"), new("b", "1")], "Event", () => told += "closed", _ => told += "loaded ");
        using var locked = InputLock.Take();
        popup.Open();
        world.Pass();
        var texts = popup.Object.AllBelow<Label>().Select(static label => label.Text).ToList();
        Assert.Equal((true, false, "loaded "), (texts.Contains("https://server/event"), InputLock.LockInputState, told));

        popup.Object.AllBelow<VL2ButtonDirection>().First().OnClickTrigger();
        world.Pass();

        Assert.Equal(["https://server/event?a=x%20y&b=1"], device.Opened);
        Assert.Equal((false, true, "loaded closed"), (popup.Alive, InputLock.LockInputState, told));
    }

    [Fact]
    public void WithoutAnAddressThereIsNothingToOpen()
    {
        ServiceInfo.Instance.PoliciesUrl = "";

        var popup = VL2WebViewPopupLauncher.Create(VL2WebViewPopupLauncher.WebViewType.Policies);

        Assert.False(popup.Object.AllBelow<VL2ButtonDirection>(inactive: true).First().EnabledFlag);
        popup.CloseAndDestroy();
    }
}
