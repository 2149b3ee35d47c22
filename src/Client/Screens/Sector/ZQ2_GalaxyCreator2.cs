using System.Numerics;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The map of the regions, which are five lights. When the player selects one, the camera moves to it, the others
/// shrink, and a card with its description appears.
/// </summary>
public sealed partial class ZQ2_GalaxyCreator2 : Component
{
    // Speeds of movements that slow down towards their target. After 1 / speed seconds, 37% of the distance remains.
    const float FastSpeed = 10;
    const float SlowSpeed = 4;

    // Vertical fields of view in degrees: for the whole map, and for a selected region.
    const float OverviewFieldOfView = 60;
    const float RegionFieldOfView = 50;
    const float UnselectedScale = 0.35f;

    /// <summary>Z position of the camera. From there, the whole map appears in its original size.</summary>
    static readonly float CameraDepth = -GetFocalLength(OverviewFieldOfView);

    Vector2 cameraPosition;
    float fieldOfView = OverviewFieldOfView;

    /// <summary>ID of the selected region, starting with 1. 0 if none is selected.</summary>
    public int ButtonValue { get; private set; }

    /// <summary>Called with the ID of the region that the player wants to move to.</summary>
    public required Action<int> SelectClicked { get; init; }

    public bool CanGoBack => ButtonValue > 0;

    /// <summary>Selects a region and shows its card. With 0, shows the whole map.</summary>
    public void ClickSector(int buttonValue)
    {
        ButtonValue = buttonValue;
        // Hide the card of the previous region, so that the next one slides in again.
        Info_Popup.Object.Active = false;
        UpdateDetailInfo(buttonValue);
        UpdateSelection();
    }

    /// <summary>Selects a region, or returns to the whole map if the region is selected already.</summary>
    public void OnToggleSector(int buttonValue) => ClickSector(buttonValue == ButtonValue ? 0 : buttonValue);

    /// <summary>Extends the card of the selected region.</summary>
    public void ShowDetail()
    {
        ButtonsSet.Object.Active = false;
        Info_Popup.PlayIntro();
        UpdateSelection();
    }

    /// <summary>
    /// Goes back one step: from the extended card to the normal one, or from there to the whole map. Returns false if
    /// the whole map is visible already.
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

    /// <summary>Updates the number of members of all regions, and which regions are full.</summary>
    /// <param name="counts">Members of each region, starting with region 1. Missing regions have no members.</param>
    public void SetSectorMemberCount(IReadOnlyList<int> counts, int totalCount, int unlimitCount, float limitRate)
    {
        for (int i = 0; i < l_Sector.Length; i++)
        {
            var sector = l_Sector[i];
            sector.Members = i < counts.Count ? counts[i] : 0;
            sector.isLimited = RegionRule.IsFull(sector.Members, totalCount, unlimitCount, limitRate);
            stateLabels[i].Text = GetStateText(sector);
        }
        graph.FactionVal = [.. l_Sector.Select(static sector => sector.Members)];
        graph.FactionTotalVal = totalCount;
        UpdateDetailInfo(ButtonValue);
        UpdateSelection();
    }

    /// <summary>Whether nobody can move to a region, because it is full or doesn't exist.</summary>
    public bool IsLimitedArea(int regionId) =>
        regionId < 1 || regionId > l_Sector.Length || l_Sector[regionId - 1].isLimited;

    protected override void Frame()
    {
        float fastStep = GetStep(FastSpeed);
        float slowStep = GetStep(SlowSpeed);
        var selected = ButtonValue > 0 ? l_Sector[ButtonValue - 1] : null;
        var cameraTarget =
            selected == null ? default : new Vector2(selected.MapPosition.X, selected.MapPosition.Y) + CardCameraOffset;
        fieldOfView = Blend.Lerp(fieldOfView, selected == null ? OverviewFieldOfView : RegionFieldOfView, slowStep);
        cameraPosition = Blend.Lerp(cameraPosition, cameraTarget, fastStep);
        for (int i = 0; i < l_Sector.Length; i++)
        {
            var sector = l_Sector[i];
            var (position, perspectiveScale) = Project(sector.MapPosition);
            float targetScale = selected == null || sector == selected ? 1 : UnselectedScale;
            float scale = Blend.Lerp(sector.Object.Scale.X / sector.PerspectiveScale, targetScale, fastStep);
            sector.PerspectiveScale = perspectiveScale;
            sector.Object.Scale = new(scale * perspectiveScale, scale * perspectiveScale, 1);
            sector.Object.Position = new(position, 0);
            lines.Points[i] = position;
        }
        lines.SelectedIndex = ButtonValue - 1;
    }

    /// <summary>Returns where a point of the map is on the screen, and the scale of objects there.</summary>
    (Vector2 Position, float Scale) Project(Vector3 point)
    {
        float scale = GetFocalLength(fieldOfView) / (point.Z - CameraDepth);
        return ((new Vector2(point.X, point.Y) - cameraPosition) * scale, scale);
    }

    /// <summary>Returns the distance at which objects appear in their original size.</summary>
    /// <param name="degrees">Vertical field of view of the camera.</param>
    static float GetFocalLength(float degrees)
    {
        float halfAngle = degrees * MathF.PI / 360;
        return Screen.Height / 2f / MathF.Tan(halfAngle);
    }

    /// <summary>
    /// Returns the fraction of the remaining distance to cover in this frame. The movement does not depend on the frame
    /// rate.
    /// </summary>
    static float GetStep(float speed) => 1 - MathF.Exp(-speed * (float)Clock.DeltaTime);
}
