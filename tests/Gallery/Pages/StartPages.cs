/*
 * Shows the screens around the start of the game: logo, title, permissions, a forced update and
 * maintenance. Most pages name a scene or popup and leave the rest to their base class. The
 * permission page also replaces the global Platform.Device while it is shown, and the maintenance
 * page opens its popup over a backdrop scene.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The logo at the start, just after its star has landed on the peak.</summary>
sealed class SplashLogoPage : Page
{
    protected internal override double SecondsBeforeScreenshot => 0.85;

    protected override void Build() => Object.With(new Mountains(), new SplashLogo());
}

sealed class TitlePage() : ScenePage(GameDefine.ENUM_SCENE_TITLE);

/// <summary>The screen that explains permissions. It only appears on phones.</summary>
sealed class PermissionGuidePage() : ScenePage(GameDefine.ENUM_SCENE_PERMISSIONGUIDE)
{
    /// <summary>
    /// Captured when the page is created, before Started replaces the global device, so that
    /// Destroyed can put it back for the pages that follow.
    /// </summary>
    readonly IDevice originalDevice = Platform.Device;

    protected override void Started()
    {
        // The device must be in place before base.Started, so that whatever the base class starts
        // already finds the permission denied.
        Platform.Device = new MemoryDevice
        {
            PermissionAnswer = null,
            DeniedPermissions = { "android.permission.READ_PHONE_STATE" },
        };
        base.Started();
    }

    protected override void Destroyed()
    {
        Platform.Device = originalDevice;
        base.Destroyed();
    }
}

sealed class ForcedUpdatePage() : PopupPage(nameof(ForcedUpdatePopup));

sealed class MaintenancePage()
    : ScenePage(
        BackdropScene.Id,
        new BackdropSceneParam(static () =>
            MaintenancePopup
                .CreatePlanned(
                    new(2026, 5, 1, 9, 0, 0),
                    new(2026, 5, 1, 11, 30, 0),
                    "MAINTENANCE_PLANNED",
                    "https://peak.example/news",
                    "New lights for the great hall are on their way.",
                    static () => { }
                )
                .Open()
        )
    );
