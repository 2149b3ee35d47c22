using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Extends widgets that cover their frame by one unit over its edges, so that no gap is visible. The widgets are found
/// by the names of their objects.
/// </summary>
public static class FullScreenAnchorUpdater
{
    const string GroupPrefix = "set_ratio";
    const string MemberPrefix = "ratio_";
    const string FullName = "ratio_full";

    public static void UpdateAnchor(SceneObject root)
    {
        List<SceneObject> groups = [];
        RecursiveFindChildList(root, GroupPrefix, groups);
        foreach (var group in groups)
            UpdateRatioAnchor(group);
    }

    /// <summary>
    /// Adds all descendants whose names start with <paramref name="childName"/> to the list, ignoring case. Below a
    /// match, the search does not continue.
    /// </summary>
    /// <param name="wholeName">Whether the whole name has to match.</param>
    public static void RecursiveFindChildList(
        SceneObject parent,
        string childName,
        List<SceneObject> list,
        bool wholeName = false
    )
    {
        foreach (var child in parent.Children)
            if (HasPrefix(child, childName) && (!wholeName || child.Name.Length == childName.Length))
                list.Add(child);
            else
                RecursiveFindChildList(child, childName, list, wholeName);
    }

    public static void UpdateRatioAnchor(SceneObject ratioObj)
    {
        foreach (var child in ratioObj.Children)
        {
            if (!HasPrefix(child, MemberPrefix) || child.Name.Equals(FullName, StringComparison.OrdinalIgnoreCase))
                continue;
            if (child.Get<Anchors>() is { } anchors && CoversFrame(anchors))
                Extend(anchors);
        }
    }

    /// <summary>Whether all four edges are anchored to the same object, which is not to be extended itself.</summary>
    static bool CoversFrame(Anchors anchors) =>
        anchors.Left.Target is { } frame
        && !HasPrefix(frame, MemberPrefix)
        && anchors.Right.Target == frame
        && anchors.Bottom.Target == frame
        && anchors.Top.Target == frame;

    static void Extend(Anchors anchors)
    {
        anchors.UpdateMode = AnchorUpdateMode.WhenEnabled;
        anchors.Left.Offset = -1;
        anchors.Right.Offset = 1;
        anchors.Bottom.Offset = -1;
        anchors.Top.Offset = 1;
        anchors.Apply();
    }

    static bool HasPrefix(SceneObject target, string prefix) =>
        target.Name.StartsWith(prefix, StringComparison.OrdinalIgnoreCase);
}

/// <summary>Keeps controls away from the notch of wide displays, by a distance that the player can set.</summary>
public static class iPhoneXAnchorInsetUpdater
{
    const string GroupName = "SET_Ratio";
    const string FullName = "Ratio_Full";
    const string BottomName = "Ratio_Bottom_Inset";

    public static void UpdateAnchor(SceneObject root)
    {
        // Three times the width of the notch at each side.
        int margin = WidgetScreen.IsOverSizeWithOriginalScreenRatio ? 6 * GetNotchWidth() : 0;
        WidgetScreen.Inst.SafeArea.Width = Screen.VisibleWidth - margin;

        float width = WidgetScreen.LogicalWidth - margin;
        List<SceneObject> groups = [];
        FullScreenAnchorUpdater.RecursiveFindChildList(root, GroupName, groups, wholeName: true);
        foreach (var group in groups)
        {
            if (group.FindChild(FullName) is { } fullWidth && fullWidth.Get<Widget>() is { } widget)
            {
                Debug.Log("*** FOUND ANCHOR ***");
                RemoveAnchors(fullWidth);
                Debug.Log($"UpdateAnchor : before width : {widget.Width}");
                widget.Width = width;
                Debug.Log($"UpdateAnchor : after width : {widget.Width}");
            }
            if (group.FindChild(BottomName) is { } bottom)
            {
                Debug.Log("*** FOUND BOTTOM ANCHOR ***");
                RemoveAnchors(bottom);
                bottom.Position = new(0, bottom.Y, 0);
            }
        }
    }

    /// <summary>
    /// Returns the width of the notch that results from the player's setting. A setting above the maximum is corrected.
    /// </summary>
    public static int GetNotchWidth()
    {
        int maxSteps = ServiceInfo.Instance.GetABTestInfoValue("UI_POSITION_STEP_COUNT", 5);
        int steps = GameSettingManager.Instance.UIPositionValue;
        if (steps > maxSteps)
        {
            var settings = GameSettingManager.Instance.ExportSetting();
            settings.UIPositionValue = steps = maxSteps;
            GameSettingManager.Instance.ImportSetting(settings);
            GameSettingManager.Instance.Save();
        }
        return steps * ServiceInfo.Instance.GetABTestInfoValue("UI_POSITION_NOTCH_SIZE", 11);
    }

    /// <summary>
    /// Applies the anchors of an object once more and then removes their targets, so that its size and position can be
    /// changed.
    /// </summary>
    static void RemoveAnchors(SceneObject target)
    {
        if (target.Get<Anchors>() is not { } anchors)
            return;
        anchors.UpdateMode = AnchorUpdateMode.WhenEnabled;
        anchors.Apply();
        anchors.ClearTargets();
    }
}
