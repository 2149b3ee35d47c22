using Velmora.Data;

namespace Velmora;

/// <summary>For screens of the contests that need tables and player alone.</summary>
public sealed class ContestSceneInitData : SceneInitData;

public sealed class ContestSceneLoadingBlock : SceneLoadingBlock<ContestSceneInitData>;

/// <summary>The same for their popups, with what the caller told them.</summary>
public sealed class ContestPopupInitData : PopupInitData
{
    public PopupParam? Param { get; init; }
}

public sealed class ContestPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new ContestPopupInitData { Param = param };
}

[LoadingBlockDefinition(typeof(ContestPopupLoadingBlock))]
public abstract class ContestPopup : DataPopup
{
    protected VL2DataManager Tables => InitData!.Tables;
    protected VL2UserManager Player => InitData!.Player;

    protected T GetParam<T>()
        where T : PopupParam => (T)((ContestPopupInitData)InitData!).Param!;

    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() { }
}
