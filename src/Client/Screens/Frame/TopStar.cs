/*
 * Draws the star that the account names when the widget becomes active, and again whenever that
 * value changes.
 */
using Orrik.Host;

namespace Velmora;

/// <summary>Shows the player's main star as a small pixel-art figure.</summary>
sealed class TopStar : Image
{
    IUserStatusMapper? source;

    public TopStar() => SetSize(Theme.TopBarHeight, Theme.TopBarHeight);

    protected override void Enabled()
    {
        // Kept so that Disabled unsubscribes from this same mapper, even if ScreenMappers returns
        // another by then.
        source = ScreenMappers.UserStatusMapper;
        source?.RegisterSubscriber(OnStarChanged, "RepresentativeCharacter");
        Show(source?.Asset.RepresentiveCharacterInvenId ?? 0);
    }

    protected override void Disabled() => source?.RemoveSubscriber(OnStarChanged);

    void OnStarChanged(string key, int oldValue, int newValue) => Show(newValue);

    void Show(int invenId)
    {
        // An ID without character data leaves the previous image.
        if (ScreenMappers.UserCharacterMapper?.GetCharacterDataByInvenId(invenId) is { } star)
            this.ApplyDotImage(star);
    }
}
