namespace Velmora;

/// <summary>
/// What players think of a star: how many like her, and what they write to her. A page begins anew whenever its tab is
/// chosen.
/// </summary>
[LoadingBlockDefinition(typeof(StarSweetPopupLoadingBlock))]
public sealed partial class StarSweetPopup : DataPopup
{
    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() { }

    /// <summary>The tabs tell their first choice as well, once the popup is open.</summary>
    void ShowPage()
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].Object.Active = i == tabs.SelectedIndex;
        (pages[tabs.SelectedIndex] as StarSweetPopupPageBase)?.Init((StarSweetPopupInitData)InitData!);
    }
}

public sealed class StarSweetPopupParam : PopupParam
{
    public required CharacterData SelectedCharacterData { get; init; }
}

public sealed class StarSweetPopupInitData : PopupInitData
{
    public required CharacterData SelectedCharacterData { get; init; }

    /// <summary>The player has met her: only then she may like her.</summary>
    public bool CollectedCharacter { get; init; } = true;

    public int CharacterId => SelectedCharacterData.UserCharacter.CharacterId;
}

public sealed class StarSweetPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var star = ((StarSweetPopupParam)param!).SelectedCharacterData;
        return new StarSweetPopupInitData
        {
            SelectedCharacterData = star,
            CollectedCharacter = userDataManager.CharacterCollectionManager.IsCollectedCharacter(
                star.UserCharacter.CharacterId
            ),
        };
    }
}
