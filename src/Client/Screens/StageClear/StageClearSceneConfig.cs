namespace Velmora;

/// <summary>Leads through the pages of a result.</summary>
public sealed partial class StageClearSceneConfig : SceneVL2BindConfig
{
    public enum StageClearPageType { ResultStatusPage, UserStatusPage, RankStatusPage, PVPResultStatusPage, PVPStatusPage, AdventureResultPage, MAX }

    public StageClearSceneInitData InitData => (StageClearSceneInitData)SceneVL2!.InitData!;

    /// <summary>Springs to the page whose turn it is; its own show begins when it stands in the middle.</summary>
    public void CenterOnCurrentPage() { }

    /// <summary>Springs to the first page of a kind.</summary>
    public void ShowPage(StageClearPageType pageType) { }

    /// <summary>Leaves the pages: to the manager, or to where the mode leads.</summary>
    public void OpenManagerPage() => m_Scene!.OpenScene(Orrik.Foundation.GameDefine.ENUM_SCENE_MAIN);

    /// <summary>The same once every popup was seen.</summary>
    public void OpenManagerPage_WaitUntilNoPopup() { }
}
