using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Lets widgets that cover their frame reach a unit over its edges, so that no seam shows. They are found by name.
/// </summary>
public static class FullScreenAnchorUpdater
{
    const string Group = "set_ratio";
    const string Member = "ratio_";
    const string Whole = "ratio_full";

    public static void UpdateAnchor(SceneObject root)
    {
        List<SceneObject> groups = [];
        RecursiveFindChildList(root, Group, groups);
        foreach (var group in groups)
            UpdateRatioAnchor(group);
    }

    /// <summary>
    /// All below whose names begin so, whatever the case; what stands below one of them isn't searched.
    /// </summary>
    public static void RecursiveFindChildList(
        SceneObject parent,
        string childName,
        List<SceneObject> list,
        bool wholeName = false
    )
    {
        foreach (var child in parent.Children)
            if (Begins(child, childName) && (!wholeName || child.Name.Length == childName.Length))
                list.Add(child);
            else
                RecursiveFindChildList(child, childName, list, wholeName);
    }

    public static void UpdateRatioAnchor(SceneObject ratioObj)
    {
        foreach (var child in ratioObj.Children)
        {
            if (!Begins(child, Member) || child.Name.Equals(Whole, StringComparison.OrdinalIgnoreCase))
                continue;
            if (child.Get<Anchors>() is not { Left.Target: { } frame } anchors || Begins(frame, Member))
                continue;
            if (anchors.Right.Target != frame || anchors.Bottom.Target != frame || anchors.Top.Target != frame)
                continue;
            anchors.When = AnchorsApply.WhenEnabled;
            (anchors.Left.Units, anchors.Right.Units, anchors.Bottom.Units, anchors.Top.Units) = (-1, 1, -1, 1);
            anchors.Apply();
        }
    }

    static bool Begins(SceneObject thing, string name) =>
        thing.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase);
}

/// <summary>
/// Keeps what players press clear of the notch that some displays have, by as many steps as the player wants.
/// </summary>
public static class iPhoneXAnchorInsetUpdater
{
    const string Group = "SET_Ratio";
    const string Whole = "Ratio_Full";
    const string Bottom = "Ratio_Bottom_Inset";

    public static void UpdateAnchor(SceneObject root)
    {
        int room = WidgetScreen.IsOverSizeWithOriginalScreenRatio ? 6 * Notch() : 0;
        WidgetScreen.Inst.BetweenEdges.Width = Screen.VisibleWidth - room;

        float width = WidgetScreen.LogicalWidth - room;
        List<SceneObject> groups = [];
        FullScreenAnchorUpdater.RecursiveFindChildList(root, Group, groups, wholeName: true);
        foreach (var group in groups)
        {
            if (group.Child(Whole) is { } whole && whole.Get<Widget>() is { } widget)
            {
                Debug.Log("*** FOUND ANCHOR ***");
                LetGo(whole);
                Debug.Log($"UpdateAnchor : before width : {widget.Width}");
                widget.Width = width;
                Debug.Log($"UpdateAnchor : after width : {widget.Width}");
            }
            if (group.Child(Bottom) is { } bottom)
            {
                Debug.Log("*** FOUND BOTTOM ANCHOR ***");
                LetGo(bottom);
                bottom.Position = new(0, bottom.Y, 0);
            }
        }
    }

    /// <summary>What the player's steps come to.</summary>
    public static int Notch()
    {
        int steps = ServiceInfo.Instance.GetABTestInfoValue("UI_POSITION_STEP_COUNT", 5);
        int chosen = GameSettingManager.Instance.UIPositionValue;
        if (chosen > steps)
        {
            var settings = GameSettingManager.Instance.ExportSetting();
            settings.UIPositionValue = chosen = steps;
            GameSettingManager.Instance.ImportSetting(settings);
            GameSettingManager.Instance.Save();
        }
        return chosen * ServiceInfo.Instance.GetABTestInfoValue("UI_POSITION_NOTCH_SIZE", 11);
    }

    /// <summary>Takes its place from its anchors for the last time.</summary>
    static void LetGo(SceneObject thing)
    {
        if (thing.Get<Anchors>() is not { } anchors)
            return;
        anchors.When = AnchorsApply.WhenEnabled;
        anchors.Apply();
        anchors.Detach();
    }
}
