namespace Velmora;

/// <summary>
/// Popup with the likes of a star, letters to her and an explanation of the grades. A page requests its data again
/// whenever the player selects its tab.
/// </summary>
[LoadingBlockDefinition(typeof(StarSweetPopupLoadingBlock))]
public sealed partial class StarSweetPopup : DataPopup
{
    protected override void OnOpen() => VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);

    protected override void OnClose() { }

    /// <summary>Shows the page of the selected tab. Also called for the initial tab once the popup is open.</summary>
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

    /// <summary>Whether the player has ever owned the star. Otherwise, they can't like her.</summary>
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
