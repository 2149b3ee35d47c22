namespace Velmora.Server;

/// <summary>What was answered to requests that changed something. A game that lost the answer sends the very same again, and gets it without a second change.</summary>
static class Replies
{
    const int Kept = 200;

    public static string? Find(Store store, int guid, Signature signature) =>
        store.One<string>($"SELECT reply FROM replies WHERE guid = {guid} AND nonce = {signature.Nonce} AND fingerprint = {signature.Fingerprint}");

    public static void Keep(Store store, int guid, Signature signature, string reply)
    {
        store.Execute($"INSERT OR REPLACE INTO replies (guid, nonce, fingerprint, reply) VALUES ({guid}, {signature.Nonce}, {signature.Fingerprint}, {reply})");
        store.Execute($"DELETE FROM replies WHERE guid = {guid} AND number <= (SELECT number FROM replies WHERE guid = {guid} ORDER BY number DESC LIMIT 1 OFFSET {Kept})");
    }
}
