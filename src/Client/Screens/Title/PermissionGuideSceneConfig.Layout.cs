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
                CreatePermissionRow("bag", Theme.SecondaryGradient, "PERMISSION_GUIDE_WRITE"),
                CreatePermissionRow("book", Theme.PrimaryGradient, "PERMISSION_GUIDE_READ"),
                CreatePermissionRow("screen", Theme.CompletedGradient, "PERMISSION_GUIDE_PHONE")
            ),
            Row(
                Theme.Popups.ButtonGap,
                Button("PERMISSION_GUIDE_LATER".UiLocalize(), width: Theme.Popups.ButtonWidth)
                    .OnClick(OpenLoadingScene),
                Button("PERMISSION_GUIDE_NEXT".UiLocalize(), ButtonStyles.Primary, Theme.Popups.ButtonWidth)
                    .OnClick(OnClickNext)
            )
        );
        card.Width = Width;
        card.Gap = Gap;
        Object.With(new NightSky(), new Mountains(), card);
        card.SetActive(false);
    }

    static ListRow CreatePermissionRow(string icon, Gradient color, string key) =>
        OptionRow(RowWidth, icon, color, key.UiLocalize(), new Widget());
}
