using Orrik.Host;

namespace Velmora;

/// <summary>Tells about the costume that a star wears.</summary>
[LoadingBlockDefinition(typeof(CostumeShopDetailLoadingBlock))]
public sealed partial class CostumeShopDetailPopup : DataPopup
{
    readonly StarFace face = new(Theme.Lists.StarHeight);
    readonly Label name = Title("");

    public override void OnInitialize()
    {
        if ((InitData as CostumeShopDetailInitData)?.Param.TargetCharacterData is not { } star) return;
        face.Show(star);
        face.Grade.Object.Active = false;
        name.Text = star.CostumeBase?.UI.Name ?? "";
    }

    protected override void Build()
    {
        var window = PopupCard("bag", name, face);
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}

public sealed class CostumeShopDetailPopupParam : PopupParam
{
    /// <summary>Nothing can be bought or put on.</summary>
    public bool OnlyInfo { get; init; }
    public bool CanPutOn { get; init; }
    public CharacterData? TargetCharacterData { get; init; }
}

public sealed class CostumeShopDetailInitData : PopupInitData
{
    public required CostumeShopDetailPopupParam Param { get; init; }
}

public sealed class CostumeShopDetailLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new CostumeShopDetailInitData { Param = (CostumeShopDetailPopupParam)param! };
}
