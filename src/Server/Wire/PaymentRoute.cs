using Microsoft.AspNetCore.Mvc;

namespace Velmora.Server;

/// <summary>
/// Receives the publisher's notifications about paid orders. Rejects orders for an unknown product, with a wrong price,
/// or for an account that doesn't belong to the payer.
/// </summary>
static class PaymentRoute
{
    const string Path = "/:vl2_Cp/cpServer";
    const int MaxBytes = 4096;

    public static void MapPayments(this WebApplication app, GameServer server) =>
        app.MapPost(
                Path,
                (Payment payment, [FromHeader] string? payer) =>
                    SaveOrder(server, payment.Value, payer ?? "") ? Results.Ok() : Results.BadRequest()
            )
            .WithMetadata(new RequestSizeLimitAttribute(MaxBytes));

    static bool SaveOrder(GameServer server, PaidOrder? order, string payer)
    {
        if (order is not { OrderId.Length: > 0 })
            return false;
        float? price = server.GameData.Tables.ShopManager.GetPackageStoreBase(order.ProductId)?.HalvexPrice;
        if (price != order.Amount)
            return false;
        return server.Update(store =>
        {
            if (!Sessions.IsOwner(store, payer, order.Guid))
                return false;
            new Player(server, store, order.Guid).SaveOrder(
                new()
                {
                    Name = order.OrderId,
                    PackageId = order.ProductId,
                    Amount = order.Amount,
                }
            );
            return true;
        });
    }

    /// <summary>
    /// The body of the notification. Value is the order as the game has described it to the publisher.
    /// </summary>
    sealed record Payment(PaidOrder? Value);

    sealed record PaidOrder(string? OrderId, int ProductId, int Guid, int Amount);
}
