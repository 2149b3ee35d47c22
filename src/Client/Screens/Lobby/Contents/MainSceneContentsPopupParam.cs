namespace Velmora;

/// <summary>
/// Base class of the parameters of all popups that derive from <see cref="MainSceneContentsPopupBase"/>.
/// </summary>
public abstract class MainSceneContentsPopupParam : PopupParam
{
    /// <summary>The lobby, or null if the popup is opened from another scene.</summary>
    public MainSceneConfig? ParentSceneConfig { get; init; }
}

public sealed class MainSceneContentsPopupSoloParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupShopParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupMenuParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupGrandPrixParam : MainSceneContentsPopupParam;

public sealed class MainSceneContentsPopupMainQuestParam : MainSceneContentsPopupParam;
