/*
 * Checks what the client sends to the server and how it takes the replies: the shape of the body,
 * headers, encryption, server time, method names, masking of the log and certificates. The tests
 * that send go through ServerFixture and then look at the requests it recorded, the text of the
 * reply or the outcome. Others walk over the records of the assembly or the values of WebProtocol,
 * so a new record or command is checked without a new test. Login data, the encryption switch, the
 * log sink and the server settings are static, so a test sets those it depends on before it sends.
 */
using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora.Tests;

public sealed class WebNetworkTests : IDisposable
{
    readonly ServerFixture fixture = new();

    public void Dispose() => fixture.Dispose();

    [Fact]
    public void A_single_command_is_sent_without_an_array()
    {
        // The player's ID becomes the first parameter of the commands that need it. getAbTestList
        // does not, so its params stay empty below.
        ClientAuthInfo.Instance.Guid = 12345;

        fixture.Send(new WebRequest2().getGameAsset());
        // The caller always receives an array.
        Assert.Equal("""[{"id":25,"result":{}}]""", fixture.ReplyText);
        // Two commands chained on one request travel in one body, as an array in the order of the
        // calls.
        fixture.Send(new WebRequest2().getAbTestList().getStaminaInfo());

        Assert.Equal("""{"id":25,"method":"game.getGameAsset","params":[12345]}""", fixture.GetBody(0));
        Assert.Equal(
            """[{"id":3,"method":"service.getAbTestList","params":[]},{"id":27,"method":"game.getStaminaInfo","params":[12345]}]""",
            fixture.GetBody(1)
        );
    }

    [Fact]
    public void The_headers_identify_the_player_and_sign_the_body()
    {
        ClientAuthInfo.Instance.ApiToken = "token";
        ClientAuthInfo.Instance.SecretKey = "secret";
        ProtocolTable.UseEncryption = true;

        fixture.Send(new WebRequest2().getGameAsset());

        var sent = fixture.Sent.Single();
        var headers = sent.Headers.ToDictionary();
        // The list is compared in order, so a header that is added, dropped or moved fails here.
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
        // The fingerprint is the MD5 of the secret key followed directly by the body, in lowercase
        // hex. It is taken over the bytes that are sent, so it has to be computed after the body
        // has reached its final form.
        Assert.Equal(Convert.ToHexStringLower(MD5.HashData([.. "secret"u8, .. sent.Body!])), headers["Fp"]);
        Assert.Matches("^[0-9a-f]{32}$", headers["Nce"]);
        Assert.Equal("reply", fixture.Outcomes.Single());
    }

    [Fact]
    public void The_server_can_turn_encryption_off()
    {
        fixture.ReplyOverride = static _ => ServerFixture.CreateResponse("""{"id":25,"result":{}}""", "NO");
        ProtocolTable.UseEncryption = true;

        fixture.Send(new WebRequest2().getGameAsset());

        // The NO of the reply clears the static switch for later requests, and the same reply must
        // still be read as plain text.
        Assert.False(ProtocolTable.UseEncryption);
        Assert.Equal("reply", fixture.Outcomes.Single());
    }

    [Theory]
    [InlineData("!", "YES", 200, true)]
    [InlineData("!", "", 200, true)]
    [InlineData("!", "NO", 200, false)]
    [InlineData("ok", "YES", 200, false)]
    [InlineData("!", "YES", 500, false)]
    public void Encryption_is_only_used_if_the_server_confirms_the_test(
        string body,
        string enable,
        int status,
        bool isEncrypted
    )
    {
        // Encryption needs all three: the body "!", status 200 and a header other than NO. An
        // empty header does not prevent it, as the second row shows, while "ok" with YES or "!"
        // with status 500 does.
        fixture.ReplyOverride = _ => ServerFixture.CreateResponse(body, enable, status);
        var test = new EncryptionTestWWWContext();

        RoutineTaskManager.AddTask(test.SendWebRequestRoutine());
        fixture.Step();

        Assert.Equal(("?", isEncrypted), (Encoding.ASCII.GetString(fixture.Sent.Single().Body!), test.UseEncryption));
    }

    [Fact]
    public void Replies_set_the_server_time()
    {
        var clock = Template.Create<ServerTimeHelper>();

        fixture.Send(new WebRequest2().getGameAsset());

        // The clock runs on after the reply has arrived, so a difference of up to a second is
        // accepted.
        Assert.Equal(new DateTime(2027, 1, 15, 16, 0, 0), clock.GetServerTime(), TimeSpan.FromSeconds(1));
    }

    /// <summary>
    /// The positions are the reverse of the declaration: HitCounts(1, 2) has Good 1 and Perfect 2,
    /// and is sent as 2, 1.
    /// </summary>
    sealed record HitCounts([SortOrder(1)] int Good, [SortOrder(0)] int Perfect);

    /// <summary>A request whose last value has no position, so it is not sent.</summary>
    record Play([SortOrder(3)] string? Token, [SortOrder(2), FlattenCompound] HitCounts? Hits, int Unsent)
        : PerUserRequest;

    /// <summary>
    /// The base record puts the player's ID first. Declaring Guid again with position 1 must
    /// replace that entry, not add a second one.
    /// </summary>
    sealed record SecondPlay(string? Token) : Play(Token, new HitCounts(1, 2), 0)
    {
        [SortOrder(1)]
        public new int Guid => 5;
    }

    [Fact]
    public void Values_are_sent_in_their_sort_order()
    {
        // The leading 0 is the ID from PerUserRequest. The hits at position 2 are flattened to 2,
        // 1, the token at position 3 follows, and the 9 has no position and is left out.
        Assert.Equal([0, 2, 1, "t"], WebRequestSerializer.SerializeToArrayList(new Play("t", new(1, 2), 9)));
        // If a derived record declares a member again, it is sent only once, at the new position.
        Assert.Equal([5, 2, 1, null], WebRequestSerializer.SerializeToArrayList(new SecondPlay(null)));
        // The server reads values by their place in the array. A missing group would move the
        // token forward by two places, so null is refused, whereas a null token keeps its place as
        // null.
        Assert.Throws<ArgumentException>(() => WebRequestSerializer.SerializeToArrayList(new Play("t", null, 9)));
    }

    [Fact]
    public void Secrets_are_masked_in_the_log()
    {
        // The quote in the token is escaped inside JSON, so the mask has to find the escaped form
        // as well.
        ClientAuthInfo.Instance.ApiToken = "to\"ken";

        // Three ways to find a secret meet here: the current token and the given "pay" by their
        // value, API_TOKEN and mqtt_password by their key. The text also breaks off within the
        // last value, as a shortened log line would, and that rest must be masked too.
        var masked = WebLog.MaskSecrets(
            """{"params":[1,"to\"ken","pay"],"API_TOKEN" : "new\"er","mqtt_password":"cut""",
            ["pay"]
        );

        // The mask closes the last string itself. That quote is appended separately because a raw
        // literal cannot end in a quote right before its delimiter.
        Assert.Equal("""{"params":[1,"***","***"],"API_TOKEN" : "***","mqtt_password":"***""" + "\"", masked);
    }

    /// <summary>
    /// If two members of a record have the same JSON name, an exception is thrown, but only when such a reply arrives.
    /// </summary>
    [Fact]
    public void All_records_of_replies_can_be_deserialized() =>
        Assert.All(
            typeof(WebRequest2)
                .Assembly.GetTypes()
                .Where(static type =>
                    type.IsDefined(typeof(SnakeCaseAttribute), false) && !type.IsAbstract && type != typeof(JsonRequest)
                ),
            static type => Assert.NotNull(Json.Read(type, "{}"))
        );

    /// <summary>
    /// Other players write these texts, so they must not be able to add colors or links to the screen.
    /// </summary>
    [Fact]
    public void Texts_of_other_players_contain_no_markup()
    {
        // Finds the nickname and comment properties by reflection and reads each one twice, from a
        // reply with a colored name and from an empty one. The JSON name is the property name in
        // lowercase, except for TargetNickname, which has an underscore. "[ff0000]Noa[-]" must
        // become "Noa", and a missing text must become "" rather than null.
        var names =
            from type in typeof(FriendInfo).Assembly.GetTypes()
            where
                type.IsDefined(typeof(SnakeCaseAttribute), false)
                && !type.IsAbstract
                && !type.IsAssignableTo(typeof(GameAsset))
                && type != typeof(JsonRequest)
            from property in type.GetProperties()
            where property.Name.EndsWith("nickname", StringComparison.OrdinalIgnoreCase) || property.Name == "Comment"
            let jsonName = property.Name == "TargetNickname" ? "target_nickname" : property.Name.ToLowerInvariant()
            let reply = $$"""{"{{jsonName}}":"[ff0000]Noa[-]"}"""
            select (
                Member: $"{type.Name}.{property.Name}",
                Value: property.GetValue(Json.Read(type, reply)),
                MissingValue: property.GetValue(Json.Read(type, "{}"))
            );

        // Assert.All passes on an empty sequence, so a renamed property could otherwise switch
        // this test off unnoticed.
        Assert.NotEmpty(names);
        Assert.All(names, static property => Assert.Equal((property.Member, "Noa", ""), property));
    }

    [Fact]
    public void Every_command_has_its_own_method_name()
    {
        var names = Enum.GetValues<WebProtocol>()
            .Except([WebProtocol.checkCategory, WebProtocol.Max_Protocol])
            .Select(ProtocolTable.GetMethod)
            .ToList();

        Assert.All(names, static name => Assert.Matches(@"^\w+\.\w+$", name));
        Assert.Distinct(names);
        // The method name is not always the name of the command. These two differ from it and must
        // keep exactly this spelling.
        Assert.Equal(
            ("user.trasferUser", "character.classUpCharacter"),
            (ProtocolTable.GetMethod(WebProtocol.transferUser), ProtocolTable.GetMethod(WebProtocol.evolutionCharacter))
        );
    }

    [Fact]
    public void Commands_without_a_method_name_are_logged_as_errors()
    {
        List<(LogLevel, string)> lines = [];
        // The sink is static, so it is taken away again in the finally block, or the lines of
        // later tests would land in this list.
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
    public void Only_servers_with_a_known_key_are_trusted()
    {
        using var key = RSA.Create(2048);
        // The certificate is valid for 90 years from the Unix epoch, so the test does not depend
        // on the current date in practice.
        var certificate = new System.Security.Cryptography.X509Certificates.CertificateRequest(
            "CN=server",
            key,
            HashAlgorithmName.SHA256,
            RSASignaturePadding.Pkcs1
        ).CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(90));
        VL2Settings.ServerKeys = [certificate.GetPublicKeyString()];
        try
        {
            Assert.True(HostWebRequestExtension.ValidateCertificate(certificate.RawData));
            // The certificate is unchanged and only the list of keys differs, so the refusal can
            // come from nothing but the key.
            VL2Settings.ServerKeys = ["30"];
            Assert.False(HostWebRequestExtension.ValidateCertificate(certificate.RawData));

            VL2Settings.ServerType = GameDefine.ServerType.LIVE;
            fixture.Send(new WebRequest2().getGameAsset());
            // A validator that works is of no use unless requests carry it, so this checks that
            // one is attached for the LIVE server type.
            Assert.NotNull(fixture.Sent.Single().CertificateValidator);
        }
        finally
        {
            VL2Settings.ServerKeys = [];
        }
    }
}
