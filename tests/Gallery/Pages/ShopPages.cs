using Orrik.Foundation;

namespace Velmora.Gallery;

/// <summary>Stamina in the middle of a play.</summary>
sealed class BuyStaminaPage() : PopupPage(nameof(BuyStaminaPopup), new BuyStaminaPopupParam());
