using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Chooses a star for one place of the deck.</summary>
[LoadingBlockDefinition(typeof(StarDeckEditPopupLoadingBlock))]
public sealed partial class StarDeckEditPopup2 : DataPopup
{
    protected override void Build()
    {
        var window = PopupCard("deck");
        CloseButton(window).Then(Close);
        Dress(window);
    }

    protected override void OnOpen() { }
    protected override void OnClose() { }
}

public sealed class StarDeckEditPopupParam : PopupParam
{
    /// <summary>The screen whose deck is changed.</summary>
    public required StarDeckSettingSceneConfig ParentSceneConfig { get; init; }

    /// <summary>The place.</summary>
    public required StatType NoteType { get; init; }
}

public sealed class StarDeckEditPopupInitData : PopupInitData
{
    public required StarDeckEditPopupParam Param { get; init; }
}

public sealed class StarDeckEditPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new StarDeckEditPopupInitData { Param = (StarDeckEditPopupParam)param! };
}
