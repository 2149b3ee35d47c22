using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class PermissionGuideSceneConfig
{
    const float Width = 1000;
    const float Gap = 32;
    const float RowWidth = Width - 2 * Theme.Popups.PaddingSide;

    Column card = null!;

    protected override void Build()
    {
        card = PopupCard(
            "key",
            Title("PERMISSION_GUIDE_TITLE".UiLocalize()),
            Column(
                Theme.ListGap,
                Line("bag", Theme.Cool, "PERMISSION_GUIDE_WRITE"),
                Line("book", Theme.Go, "PERMISSION_GUIDE_READ"),
                Line("screen", Theme.Finished, "PERMISSION_GUIDE_PHONE")
            ),
            Row(
                Theme.Popups.ButtonGap,
                Button("PERMISSION_GUIDE_LATER".UiLocalize(), width: Theme.Popups.ButtonWidth).Then(OpenLoadingScene),
                Button("PERMISSION_GUIDE_NEXT".UiLocalize(), Look.Go, Theme.Popups.ButtonWidth).Then(OnClickNext)
            )
        );
        (card.Width, card.Gap) = (Width, Gap);
        Object.With(new NightSky(), new Mountains(), card);
        card.SetActive(false);
    }

    static ListLine Line(string icon, Gradient color, string key) =>
        OptionRow(RowWidth, icon, color, key.UiLocalize(), new Widget());
}
