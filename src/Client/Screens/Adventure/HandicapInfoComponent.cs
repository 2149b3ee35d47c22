using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows what a stage disables, for example skills. Hidden if the stage disables nothing.</summary>
public sealed class HandicapInfoComponent : Row
{
    readonly IconLabel chip = Chip("warn", "", Theme.AlertColor);

    public HandicapInfoComponent() => this.With(chip);

    public void UpdateUI(HandicapType type)
    {
        Object.Active = type != HandicapType.NONE;
        if (Object.Active)
            chip.Text = $"ADVENTURE_INGAME_LIMIT_TYPE_TEXT_{(int)type}".UiLocalize();
    }
}
