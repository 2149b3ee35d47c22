using System.Reflection;

namespace Velmora;

/// <summary>Base class of the data that a popup needs to open. Its loading block creates them.</summary>
public abstract class PopupInitData : ScreenInitData;

/// <summary>Init data that consist of the caller's parameters.</summary>
public abstract class PopupInitData<TParam> : PopupInitData
    where TParam : PopupParam
{
    public TParam Param { get; init; } = null!;
}

/// <summary>Creates the init data of a popup from the caller's parameters.</summary>
public abstract class PopupLoadingBlock
{
    public abstract PopupInitData MakePopupInitData(PopupParam? param);
}

/// <summary>A loading block for popups without parameters, which only need the tables and the player's data.</summary>
public abstract class PopupLoadingBlock<TInitData> : PopupLoadingBlock
    where TInitData : PopupInitData, new()
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new TInitData();
}

/// <summary>A loading block that passes the caller's parameters on unchanged.</summary>
public abstract class PopupLoadingBlock<TParam, TInitData> : PopupLoadingBlock
    where TParam : PopupParam
    where TInitData : PopupInitData<TParam>, new()
{
    public override PopupInitData MakePopupInitData(PopupParam? param) => new TInitData { Param = (TParam)param! };
}

/// <summary>A popup that receives its data before it opens.</summary>
public abstract class DataPopup : Popup
{
    public PopupInitData? InitData { get; set; }

    /// <summary>Creates a popup with its data. It stays hidden until it is opened.</summary>
    public static T CreatePopup<T>(PopupParam? param)
        where T : DataPopup
    {
        var popup = CreatePopup<T>();
        popup.Initialize(param);
        return popup;
    }

    /// <summary>
    /// Creates the init data with the loading block of the popup's class. Does nothing if the class has no
    /// <see cref="LoadingBlockDefinitionAttribute"/>.
    /// </summary>
    public void Initialize(PopupParam? param)
    {
        if (GetType().GetCustomAttribute<LoadingBlockDefinitionAttribute>() is not { } definition)
            return;
        InitData = ((PopupLoadingBlock)Activator.CreateInstance(definition.LoadingBlockType)!).MakePopupInitData(param);
        OnInitialize();
    }
}
