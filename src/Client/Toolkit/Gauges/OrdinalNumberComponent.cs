using Orrik.Host;

namespace Velmora;

/// <summary>Writes a rank as a number, its ending, and in full; each label may be missing.</summary>
public class OrdinalNumberComponent : Component
{
    public Label? Number { get; set; }
    public Label? OrdinalText { get; set; }
    public Label? FullString { get; set; }

    public void UpdateUI(int number)
    {
        Number?.Text = number < 1 ? "-" : $"{number:N0}";
        OrdinalText.SetOrdinalStringOnly(number);
        FullString.SetOrdinalFullString(number);
    }
}
