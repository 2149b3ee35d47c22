using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows a rank in up to three labels: its number, the ending of the ordinal number ("st"), and a complete text.
/// </summary>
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
