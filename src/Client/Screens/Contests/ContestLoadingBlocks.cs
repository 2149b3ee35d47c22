using Velmora.Data;

namespace Velmora;

/// <summary>Data of the contests' screens that only need the tables and the player's data.</summary>
public sealed class ContestSceneInitData : SceneInitData;

public sealed class ContestSceneLoadingBlock : SceneLoadingBlock<ContestSceneInitData>;

/// <summary>Data of the contests' popups, with the parameters of the caller.</summary>
public sealed class ContestPopupInitData : PopupInitData
{
    public PopupParam? Param { get; init; }
}

public sealed class ContestPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new ContestPopupInitData { Param = param };
}

/// <summary>Base class of the contests' popups.</summary>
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
