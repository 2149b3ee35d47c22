/*
 * Checks how requests are written, signed and read on the client's side, against the scripted
 * replies of a ServerWorld. Most tests send a request and then look at the world's Sent, Body or
 * Outcomes; the others call the serializer, the log filter, the protocol table or the certificate
 * check directly. Many of the settings involved are static, such as ClientAuthInfo, ProtocolTable
 * and VL2Settings, so a test sets those it depends on before it sends.
 */
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Tests;

public sealed class ChannelTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ALoneCommandTravelsWithoutBrackets()
    {
        // This ID must appear as the first parameter of the commands that belong to an account.
        // getAbTestList has no parameters, so it goes without.
        ClientAuthInfo.Instance.Guid = 12345;

        world.Send(new WebRequest2().getGameAsset());
        // The sender finds the same form whatever was sent.
        Assert.Equal("""[{"id":25,"result":{}}]""", world.ReplyText);
        world.Send(new WebRequest2().getAbTestList().getStaminaInfo());

        // A lone command is a bare object, while two or more form an array, even though the reply
        // is an array in both cases.
        Assert.Equal("""{"id":25,"method":"game.getGameAsset","params":[12345]}""", world.Body(0));
        Assert.Equal(
            """[{"id":3,"method":"service.getAbTestList","params":[]},{"id":27,"method":"game.getStaminaInfo","params":[12345]}]""",
            world.Body(1)
        );
    }

    [Fact]
    public void HeadersTellWhoAsksAndProveTheBody()
    {
        (ClientAuthInfo.Instance.ApiToken, ClientAuthInfo.Instance.SecretKey) = ("token", "secret");
        // The static switch decides the P-enable header, which must be YES here.
        ProtocolTable.UseEncryption = true;

        world.Send(new WebRequest2().getGameAsset());

        var sent = world.Sent.Single();
        var headers = sent.Headers.ToDictionary();
        // This compares the order of the headers as well as their names.
        Assert.Equal(
            ["Content-Type", "Api-Token", "Secret-Key", "Secret-Ver", "P-enable", "Fp", "Nce"],
            sent.Headers.Select(static header => header.Key)
        );
        Assert.Equal(
            ("application/json", "token", "secret", "1", "YES"),
            (
                headers["Content-Type"],
                headers["Api-Token"],
                headers["Secret-Key"],
                headers["Secret-Ver"],
                headers["P-enable"]
            )
        );
        // Fp is the MD5 hash of the secret key followed by the body exactly as it was sent, in
        // lowercase hex. Hashing the body before its final form would give another value.
        Assert.Equal(Convert.ToHexStringLower(MD5.HashData([.. "secret"u8, .. sent.Body!])), headers["Fp"]);
        Assert.Matches("^[0-9a-f]{32}$", headers["Nce"]);
        // The reply must still be understood while encryption is on.
        Assert.Equal("reply", world.Outcomes.Single());
    }

    [Fact]
    public void TheServerSaysWhetherBodiesAreHidden()
    {
        // The reply says NO while the client has encryption switched on. The client must read this
        // reply and switch the setting off for what follows.
        world.Whole = static _ => ServerWorld.Reply("""{"id":25,"result":{}}""", "NO");
        ProtocolTable.UseEncryption = true;

        world.Send(new WebRequest2().getGameAsset());

        Assert.False(ProtocolTable.UseEncryption);
        Assert.Equal("reply", world.Outcomes.Single());
    }

    [Theory]
    [InlineData("!", "YES", 200, true)]
    [InlineData("!", "", 200, true)]
    [InlineData("!", "NO", 200, false)]
    [InlineData("ok", "YES", 200, false)]
    [InlineData("!", "YES", 500, false)]
    public void TheProbeAsksWhetherToHide(string answer, string enable, int status, bool hides)
    {
        // The probe hides bodies only if the answer is "!", the status is 200 and the server
        // doesn't say NO. An empty value still counts as yes, as the second row shows.
        world.Whole = _ => ServerWorld.Reply(answer, enable, status);
        var probe = new EncryptionTestWWWContext();

        // The request is a routine, so it has to be given to the task manager, and the step lets
        // it run before its result is read.
        RoutineTaskManager.AddTask(probe.SendWebRequestRoutine());
        world.Step();

        Assert.Equal(("?", hides), (Encoding.ASCII.GetString(world.Sent.Single().Body!), probe.UseEncryption));
    }

    [Fact]
    public void RepliesSetTheServersClock()
    {
        var clock = Template.Create<ServerTimeHelper>();

        world.Send(new WebRequest2().getGameAsset());

        // The expected time is that of the world's reply. The clock runs on after it, hence the
        // tolerance of one second.
        Assert.Equal(new DateTime(2027, 1, 15, 16, 0, 0), clock.GetServerTime(), TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// The order of the declaration is the reverse of the sort order, so Tally(1, 2) must be
    /// written as 2, 1.
    /// </summary>
    sealed record Tally([SortOrder(1)] int Good, [SortOrder(0)] int Perfect);

    /// <summary>
    /// Result is replaced by its own two values at its place. Kept has no sort order and is left
    /// out, so the 9 never appears in the output.
    /// </summary>
    record Play([SortOrder(3)] string? Token, [SortOrder(2), FlattenCompound] Tally? Result, int Kept) : PerUserRequest;

    sealed record SecondPlay(string? Token) : Play(Token, new Tally(1, 2), 0)
    {
        /// <summary>
        /// Hides the inherited Guid. Its place is still before Result and Token, so the 5 comes
        /// first, and the inherited value must not be written as well.
        /// </summary>
        [SortOrder(1)]
        public new int Guid => 5;
    }

    [Fact]
    public void ValuesTravelInTheirPlaces()
    {
        // The leading 0 is the inherited Guid, then come Perfect, Good and the token.
        Assert.Equal([0, 2, 1, "t"], WebRequestSerializer.SerializeToArrayList(new Play("t", new(1, 2), 9)));
        // A member that is declared again has one place, the new one.
        Assert.Equal([5, 2, 1, null], WebRequestSerializer.SerializeToArrayList(new SecondPlay(null)));
        // A plain null keeps its place as null, but a compound that is null has no values to fill
        // its places, and the later ones would move up. It is therefore refused.
        Assert.Throws<ArgumentException>(() => WebRequestSerializer.SerializeToArrayList(new Play("t", null, 9)));
    }

    [Fact]
    public void TheLogShowsNoSecrets()
    {
        // The quote is written as \" in JSON, so the filter has to find the token in its escaped
        // form.
        ClientAuthInfo.Instance.ApiToken = "to\"ken";

        // The token is masked by its value, "pay" because it is passed as a further secret, and
        // the last two by the names of their members. The final string is cut off before its
        // closing quote, and must be masked nevertheless.
        var masked = WebLog.Masked(
            """{"params":[1,"to\"ken","pay"],"API_TOKEN" : "new\"er","mqtt_password":"cut""",
            ["pay"]
        );

        Assert.Equal("""{"params":[1,"***","***"],"API_TOKEN" : "***","mqtt_password":"***""" + "\"", masked);
    }

    /// <summary>Two members of one name would only be found when such a reply comes.</summary>
    [Fact]
    public void EveryRecordOfTheServerCanBeRead() =>
        Assert.All(
            typeof(WebRequest2)
                .Assembly.GetTypes()
                .Where(static type =>
                    type.IsDefined(typeof(SnakeCaseAttribute), false) && !type.IsAbstract && type != typeof(JsonRequest)
                ),
            static type => Assert.NotNull(Json.Read(type, "{}"))
        );

    /// <summary>Players write them, so nothing in them may colour or link what is shown.</summary>
    [Fact]
    public void NamesOfOthersComeWithoutMarkup()
    {
        // Reads each matching record twice for each name: once with markup around "Noa", and once
        // from an empty object. The key is the lowercase property name, except for TargetNickname,
        // which has an underscore in its key.
        var names =
            from type in typeof(WebRequest2).Assembly.GetTypes()
            where
                type.IsDefined(typeof(SnakeCaseAttribute), false)
                && !type.IsAbstract
                && !type.IsAssignableTo(typeof(GameAsset))
                && type != typeof(JsonRequest)
            from name in type.GetProperties()
            where name.Name.EndsWith("nickname", StringComparison.OrdinalIgnoreCase) || name.Name == "Comment"
            let key = name.Name == "TargetNickname" ? "target_nickname" : name.Name.ToLowerInvariant()
            select (
                $"{type.Name}: {name.GetValue(Json.Read(type, $$"""{"{{key}}":"[ff0000]Noa[-]"}"""))}",
                name.GetValue(Json.Read(type, "{}"))
            );

        // Assert.All passes on an empty sequence, so without this line a query that finds nothing
        // would go unnoticed.
        Assert.NotEmpty(names);
        Assert.All(names, static name => Assert.EndsWith(": Noa", name.Item1));
        // A name that the server leaves out must be an empty string and not null.
        Assert.All(names, static name => Assert.Equal("", name.Item2));
    }

    [Fact]
    public void EveryCommandHasItsNameOnTheServer()
    {
        // The two excluded values are not commands with a name on the server.
        var names = Enum.GetValues<WebProtocol>()
            .Except([WebProtocol.checkCategory, WebProtocol.Max_Protocol])
            .Select(ProtocolTable.GetMethod)
            .ToList();

        Assert.All(names, static name => Assert.Matches(@"^\w+\.\w+$", name));
        Assert.Distinct(names);
        // The server's name can differ from that of the enum member, so it can't be derived from
        // the member. These two must stay exactly as written.
        Assert.Equal(
            ("user.trasferUser", "character.classUpCharacter"),
            (ProtocolTable.GetMethod(WebProtocol.transferUser), ProtocolTable.GetMethod(WebProtocol.evolutionCharacter))
        );
    }

    [Fact]
    public void CommandsWithoutANameAreErrorsInTheLog()
    {
        List<(LogLevel, string)> lines = [];
        // The sink is static, so it is removed in the finally block. Otherwise later log lines
        // would still go into this list.
        Log.Sink = (level, text) => lines.Add((level, text));
        try
        {
            VL2WebNetwork2.CheckMethodAndRecvCallback();
        }
        finally
        {
            Log.Sink = null;
        }
        Assert.Equal([(LogLevel.Error, "not found method (checkCategory)")], lines);
    }

    [Fact]
    public void OnlyServersWithAKnownKeyAreTrusted()
    {
        using var key = RSA.Create(2048);
        // Valid for 90 years from the Unix epoch, so that the dates of the certificate don't
        // affect the result.
        var certificate = new System.Security.Cryptography.X509Certificates.CertificateRequest(
            "CN=server",
            key,
            HashAlgorithmName.SHA256,
            RSASignaturePadding.Pkcs1
        ).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(90));
        // The client knows a server by its public key, given as a hex string. The self-signed
        // certificate is accepted because its key is in the list.
        VL2Settings.ServerKeys = [certificate.GetPublicKeyString()];
        try
        {
            Assert.True(HostWebRequestExtension.ValidateCertificate(certificate.RawData));
            // The same certificate must be refused as soon as its key is no longer in the list.
            VL2Settings.ServerKeys = ["30"];
            Assert.False(HostWebRequestExtension.ValidateCertificate(certificate.RawData));

            // For the live server, a request must carry its own certificate check.
            VL2Settings.ServerType = GameDefine.ServerType.LIVE;
            world.Send(new WebRequest2().getGameAsset());
            Assert.NotNull(world.Sent.Single().TrustsCertificate);
        }
        finally
        {
            VL2Settings.ServerKeys = [];
        }
    }
}
