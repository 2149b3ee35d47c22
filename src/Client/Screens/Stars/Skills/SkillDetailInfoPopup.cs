using Orrik.Host;

namespace Velmora;

/// <summary>A star's skill, level by level.</summary>
[LoadingBlockDefinition(typeof(SkillDetailInfoPopupLoadingBlock))]
public sealed partial class SkillDetailInfoPopup : DataPopup
{
    protected override void Build()
    {
        var window = PopupCard("wand");
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}

public sealed class SkillDetailInfoPopupParam : PopupParam
{
    public required CharacterData CharacterData { get; init; }
}

public sealed class SkillDetailInfoPopupInitData : PopupInitData
{
    public required CharacterData CharacterData { get; init; }
}

public sealed class SkillDetailInfoPopupLoadingBlock : PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new SkillDetailInfoPopupInitData { CharacterData = ((SkillDetailInfoPopupParam)param!).CharacterData };
}
