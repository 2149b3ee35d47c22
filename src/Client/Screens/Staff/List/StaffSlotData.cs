namespace Velmora;

/// <summary>A member of the staff in a list, with what the screen has to say of her.</summary>
public sealed class StaffSlotData : IReuseCellData
{
    public int Index { get; set; }
    public required StaffData StaffData { get; init; }

    /// <summary>The player has picked her.</summary>
    public bool Check { get; set; }

    /// <summary>What she brings when she goes stands in the place of her time.</summary>
    public bool ShowSellCost { get; init; }

    /// <summary>She teaches a star right now.</summary>
    public bool IsBusy => StaffData.UserStaff is { CharacterInvenId: not 0 };
}
