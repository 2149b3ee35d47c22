using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The map of the regions: five lights in the dark. The camera glides to the chosen one, the others shrink, and its
/// card comes.
/// </summary>
public sealed partial class ZQ2_GalaxyCreator2 : Component
{
    // Shares of the way that are gone in a second, as the powers of a fading rest.
    const float FastSpeed = 10;
    const float SlowSpeed = 4;

    const float OverviewFieldOfView = 60;
    const float RegionFieldOfView = 50;
    const float UnselectedScale = 0.35f;

    /// <summary>From here the whole map is as large as it is laid out.</summary>
    static readonly float CameraDepth = -GetFocalLength(OverviewFieldOfView);

    Vector2 cameraPosition;
    float fieldOfView = OverviewFieldOfView;

    /// <summary>The chosen region, from 1 on; 0 for none.</summary>
    public int ButtonValue { get; private set; }

    /// <summary>The player wants to live there.</summary>
    public required Action<int> SelectClicked { get; init; }

    public bool CanGoBack => ButtonValue > 0;

    /// <summary>Brings a region to the middle, or with 0 all of them.</summary>
    public void ClickSector(int buttonValue)
    {
        ButtonValue = buttonValue;
        Info_Popup.Object.Active = false; // the next card comes in anew
        UpdateDetailInfo(buttonValue);
        UpdateSelection();
    }

    /// <summary>A touch on a light or on its button; on the chosen one it leads back.</summary>
    public void OnToggleSector(int buttonValue) => ClickSector(buttonValue == ButtonValue ? 0 : buttonValue);

    /// <summary>Opens the card further.</summary>
    public void ShowDetail()
    {
        ButtonsSet.Object.Active = false;
        Info_Popup.PlayIntro();
        UpdateSelection();
    }

    /// <summary>
    /// One step back: from the guide to the card, from the card to the whole map. False when there is none.
    /// </summary>
    public bool DoBack()
    {
        if (!CanGoBack)
            return false;
        if (Info_Popup.DoBack())
            UpdateSelection();
        else
            ClickSector(0);
        return true;
    }

    public void SetSectorInfo(IReadOnlyList<SectorInfoSet> regions)
    {
        foreach (var region in regions)
        {
            int index = region.Info.Id - 1;
            if (index < 0 || index >= l_Sector.Length)
                break;
            l_Sector[index].SectorInfoSet = region;
            buttons[index].Text = region.Info.SectorName;
        }
    }

    /// <param name="counts">From region 1 on; a region that isn't counted has nobody.</param>
    public void SetSectorMemberCount(IReadOnlyList<int> counts, int totalCount, int unlimitCount, float limitRate)
    {
        for (int i = 0; i < l_Sector.Length; i++)
        {
            var sector = l_Sector[i];
            sector.Members = i < counts.Count ? counts[i] : 0;
            sector.isLimited = RegionRule.IsFull(sector.Members, totalCount, unlimitCount, limitRate);
            stateLabels[i].Text = GetStateText(sector);
        }
        (graph.FactionVal, graph.FactionTotalVal) = ([.. l_Sector.Select(static sector => sector.Members)], totalCount);
        UpdateDetailInfo(ButtonValue);
        UpdateSelection();
    }

    public bool IsLimitedArea(int regionId) =>
        regionId < 1 || regionId > l_Sector.Length || l_Sector[regionId - 1].isLimited;

    protected override void Frame()
    {
        float fastStep = GetStep(FastSpeed);
        float slowStep = GetStep(SlowSpeed);
        var selected = ButtonValue > 0 ? l_Sector[ButtonValue - 1] : null;
        fieldOfView = Blend.Lerp(fieldOfView, selected == null ? OverviewFieldOfView : RegionFieldOfView, slowStep);
        cameraPosition = Blend.Lerp(
            cameraPosition,
            selected == null ? default : new Vector2(selected.MapPosition.X, selected.MapPosition.Y) + CardCameraOffset,
            fastStep
        );
        for (int i = 0; i < l_Sector.Length; i++)
        {
            var sector = l_Sector[i];
            var (position, perspectiveScale) = Project(sector.MapPosition);
            float scale = Blend.Lerp(
                sector.Object.Scale.X / sector.PerspectiveScale,
                selected == null || sector == selected ? 1 : UnselectedScale,
                fastStep
            );
            sector.PerspectiveScale = perspectiveScale;
            sector.Object.Scale = new(scale * perspectiveScale, scale * perspectiveScale, 1);
            sector.Object.Position = new(position, 0);
            lines.Points[i] = position;
        }
        lines.SelectedIndex = ButtonValue - 1;
    }

    /// <summary>Where a point of the map lies on the screen, and how large things are there.</summary>
    (Vector2 At, float Size) Project(Vector3 point)
    {
        float scale = GetFocalLength(fieldOfView) / (point.Z - CameraDepth);
        return ((new Vector2(point.X, point.Y) - cameraPosition) * scale, scale);
    }

    /// <summary>How far the screen is away when a camera sees so many degrees from top to bottom.</summary>
    static float GetFocalLength(float degrees) => Screen.Height / 2f / MathF.Tan(degrees * MathF.PI / 360);

    /// <summary>The part of a way that this frame goes, whatever the frame rate.</summary>
    static float GetStep(float speed) => 1 - MathF.Exp(-speed * (float)Clock.DeltaTime);
}
