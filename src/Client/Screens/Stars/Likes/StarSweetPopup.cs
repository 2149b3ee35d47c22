using Orrik.Host;

namespace Velmora;

/// <summary>What players think of a star: how many like her, and what they write to her.</summary>
[LoadingBlockDefinition(typeof(StarSweetPopupLoadingBlock))]
public sealed partial class StarSweetPopup : DataPopup
{
    protected override void Build()
    {
        var window = PopupCard("heart");
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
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
}

public sealed class StarSweetPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var star = ((StarSweetPopupParam)param!).SelectedCharacterData;
        return new StarSweetPopupInitData { SelectedCharacterData = star, CollectedCharacter = userDataManager.CharacterCollectionManager.IsCollectedCharacter(star.UserCharacter.CharacterId) };
    }
}
