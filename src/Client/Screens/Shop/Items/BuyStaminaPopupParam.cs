namespace Velmora;

/// <summary>Offers what a play costs, where the player has too little of it.</summary>
public sealed class BuyStaminaPopupParam : PopupParam
{
    /// <summary>The words of the offer.</summary>
    public string PopupStringKey { get; init; } = "NOT_ENOUGH_STAMINA_INGAME";
    public int StaminaPackageId { get; init; } = 201;

    /// <summary>Called when it closes, bought or not.</summary>
    public Action? ResultCallback { get; init; }
}
