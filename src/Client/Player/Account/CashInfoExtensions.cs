using Velmora.Data;

namespace Velmora;

/// <summary>Divides the balance of the premium currency by its origin.</summary>
public static class CashInfoExtensions
{
    extension(CashInfo info)
    {
        /// <summary>The part of the balance that was received as a reward.</summary>
        public int FreeCash => info.Cash - info.ChargedCash;
    }
}
