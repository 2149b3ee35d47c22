using Orrik.Host;

namespace Velmora;

partial class TheaterPlayer
{
    readonly Label theaterName = Title("");
    readonly TheaterStage stage = new();
    Column window = null!;

    protected override void Build()
    {
        window = PopupCard("play", theaterName, stage);
        window.Width = TheaterStage.StageWidth + 2 * Theme.Popups.PaddingSide;
        window.Object.Add<Trigger>().Clicked.Add(OnClickNext);
        CloseButton(window).OnClick(Close);
        SetContent(window);
    }
}
