using Microsoft.AspNetCore.Mvc;

namespace Velmora.Server;

/// <summary>
/// The address at which the publisher tells that an order was paid, and by whom. What can't be true isn't kept.
/// </summary>
static class PaymentRoute
{
    const string Path = "/:vl2_Cp/cpServer";
    const int MostBytes = 4096;

    public static void MapPayments(this WebApplication app, GameServer server) =>
        app.MapPost(
                Path,
                (Payment payment, [FromHeader] string? payer) =>
                    Keep(server, payment.Value, payer ?? "") ? Results.Ok() : Results.BadRequest()
            )
            .WithMetadata(new RequestSizeLimitAttribute(MostBytes));

    static bool Keep(GameServer server, Paid? paid, string payer)
    {
        if (
            paid is not { OrderId.Length: > 0 }
            || server.World.Tables.ShopManager.GetPackageStoreBase(paid.ProductId)?.HalvexPrice != paid.Amount
        )
            return false;
        return server.Change(store =>
        {
            if (!Sessions.Owns(store, payer, paid.Guid))
                return false;
            new Player(server, store, paid.Guid).Keep(
                new()
                {
                    Name = paid.OrderId,
                    PackageId = paid.ProductId,
                    Amount = paid.Amount,
                }
            );
            return true;
        });
    }

    /// <summary>The game's own words about the order, which the publisher hands on.</summary>
    sealed record Payment(Paid? Value);

    sealed record Paid(string? OrderId, int ProductId, int Guid, int Amount);
}
