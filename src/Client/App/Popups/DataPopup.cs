namespace Velmora;

/// <summary>What a caller tells a popup.</summary>
public abstract class PopupParam;

/// <summary>All that a popup needs to know; its loading block makes it.</summary>
public abstract class PopupInitData;

/// <summary>Turns what the caller passed into what the popup needs.</summary>
public abstract class PopupLoadingBlock
{
    public abstract PopupInitData MakePopupInitData(PopupParam? param);
}

/// <summary>A popup that is told its data before it opens.</summary>
public abstract partial class DataPopup : Popup
{
    public PopupInitData? InitData { get; set; }

    public void Initialize(PopupParam? param) => throw new NotImplementedException();
}
