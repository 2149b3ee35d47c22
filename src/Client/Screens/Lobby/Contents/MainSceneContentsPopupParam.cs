namespace Velmora;

/// <summary>Tells a popup with the entries of one part of the game who opened it.</summary>
public abstract class MainSceneContentsPopupParam : PopupParam
{
    /// <summary>Null where the lobby isn't.</summary>
    public MainSceneConfig? ParentSceneConfig { get; init; }
}

public sealed class MainSceneContentsPopupSoloParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupShopParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupMenuParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupGrandPrixParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupMainQuestParam : MainSceneContentsPopupParam;
