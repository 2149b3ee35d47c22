using System.Reflection;

namespace Velmora;

/// <summary>What a caller tells a popup.</summary>
public abstract class PopupParam;

/// <summary>All that a popup needs to know; its loading block makes it.</summary>
public abstract class PopupInitData : ScreenInitData;

/// <summary>Init data that are just what the caller told.</summary>
public abstract class PopupInitData<TParam> : PopupInitData
    where TParam : PopupParam
{
    public TParam Param { get; init; } = null!;
}

/// <summary>Turns what the caller passed into what the popup needs.</summary>
public abstract class PopupLoadingBlock
{
    public abstract PopupInitData MakePopupInitData(PopupParam? param);
}

/// <summary>For a popup that is told nothing: the tables and the player are enough.</summary>
public abstract class PopupLoadingBlock<TInitData> : PopupLoadingBlock
    where TInitData : PopupInitData, new()
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new TInitData();
}

/// <summary>Hands on what the caller told.</summary>
public abstract class PopupLoadingBlock<TParam, TInitData> : PopupLoadingBlock
    where TParam : PopupParam
    where TInitData : PopupInitData<TParam>, new()
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new TInitData { Param = (TParam)param! };
}

/// <summary>A popup that is told its data before it opens.</summary>
public abstract class DataPopup : Popup
{
    public PopupInitData? InitData { get; set; }

    /// <summary>Makes one that has its data, but doesn't show yet.</summary>
    /// <param name="variant">That of its layout.</param>
    public static T CreatePopup<T>(PopupParam? param, int variant = 0)
        where T : DataPopup
    {
        var popup = CreatePopup<T>(variant);
        popup.Initialize(param);
        return popup;
    }

    /// <summary>Lets the loading block of its class make the init data; without one nothing happens.</summary>
    public void Initialize(PopupParam? param)
    {
        if (GetType().GetCustomAttribute<LoadingBlockDefinitionAttribute>() is not { } definition)
            return;
        InitData = ((PopupLoadingBlock)Activator.CreateInstance(definition.LoadingBlockType)!).MakePopupInitData(param);
        OnInitialize();
    }
}
