namespace Velmora;

/// <summary>Selects the package of stamina that the popup offers.</summary>
public sealed class BuyStaminaPopupParam : PopupParam
{
    /// <summary>The key of the popup's texts in the tables.</summary>
    public string PopupStringKey { get; init; } = "NOT_ENOUGH_STAMINA_INGAME";
    public int StaminaPackageId { get; init; } = 201;

    /// <summary>Called when the popup closes, whether or not the player has bought the package.</summary>
    public Action? ResultCallback { get; init; }
}
