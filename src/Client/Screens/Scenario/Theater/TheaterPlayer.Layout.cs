using Orrik.Host;

namespace Velmora;

partial class TheaterPlayer
{
    const float CloseButtonOffset = 24;

    readonly Label theaterName = Title("");
    readonly TheaterStage stage = new();
    Column window = null!;

    protected override void Build()
    {
        window = PopupCard("play", theaterName, stage);
        window.Width = TheaterStage.StageWidth + 2 * Theme.Popups.PaddingSide;
        window.Object.Add<Trigger>().Clicked.Add(OnClickNext);
        window.With(
            RoundButton("close").OnClick(Close).AnchoredInParent(top: -CloseButtonOffset, right: -CloseButtonOffset)
        );
        SetContent(window);
    }
}
