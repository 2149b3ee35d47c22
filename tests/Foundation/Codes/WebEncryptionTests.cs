using System.Security.Cryptography;
using Orrik.Foundation;

namespace Velmora.Tests;

public class WebEncryptionTests
{
    static readonly WebEncryption cipher = new(Convert.FromHexString("2b7e151628aed2a6abf7158809cf4f3c"));

    /// <summary>
    /// The published test vector for AES in counter mode: all four blocks, and the first bytes of one.
    /// </summary>
    [Theory]
    [InlineData(
        "874d6191b620e3261bef6864990db6ce9806f66b7970fdff8617187bb9fffdff5ae4df3edbd5d35e5b4f09020db03eab1e031dda2fbe03d1792170a0f3009cee",
        "6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e5130c81c46a35ce411e5fbc1191a0a52eff69f2445df4f9b17ad2b417be66c3710"
    )]
    [InlineData("874d61", "6bc1be")]
    public void Decryption_matches_the_published_test_vector(string encrypted, string plain) =>
        Assert.Equal(
            plain,
            Convert.ToHexStringLower(
                cipher.DecryptBytes(Convert.FromHexString(encrypted + "f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff"))
            )
        );

    [Fact]
    public void The_counter_continues_at_zero_after_its_largest_value()
    {
        const string AnyBlock = "00000000000000000000000000000000";
        const string EncryptedZeroCounter = "7df76b0c1ab899b33e42f047b91b546f";
        const string LargestCounter = "ffffffffffffffffffffffffffffffff";

        Assert.Equal(
            new byte[16],
            cipher.DecryptBytes(Convert.FromHexString(AnyBlock + EncryptedZeroCounter + LargestCounter))[16..]
        );
    }

    [Fact]
    public void The_same_text_is_encrypted_differently_each_time()
    {
        const string Text = """{"nickname":"별 ★"}""";
        string[] encrypted = [cipher.EncryptString(Text), cipher.EncryptString(Text)];

        Assert.NotEqual(encrypted[0], encrypted[1]);
        Assert.Equal([Text, Text], encrypted.Select(cipher.DecryptString));
        Assert.All(encrypted, static text => Assert.DoesNotContain((byte)0, Convert.FromBase64String(text)[^16..]));
    }

    [Theory]
    [InlineData("no Base64")]
    [InlineData("")]
    [InlineData("MDEyMzQ1Njc4OTAxMjM0NQ==")] // 16 bytes.
    [InlineData("MDEyMzQ1Njc4OTAxMjM0NTY3ODkwMTIzNDU2Nzg5")]
    public void A_text_that_was_not_encrypted_is_rejected(string text) =>
        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(text));

    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    [InlineData(40)]
    public void A_damaged_text_is_rejected(int position)
    {
        var bytes = Convert.FromBase64String(cipher.EncryptString("""{"id":25,"result":{"gold":1000,"level":7}}"""));
        bytes[position] ^= 1;

        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(Convert.ToBase64String(bytes)));
        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(Convert.ToBase64String(bytes[..^3])));
    }

    [Fact]
    public void A_text_that_is_too_long_after_decompression_is_rejected() =>
        Assert.Throws<InvalidDataException>(() =>
            cipher.DecryptString(cipher.EncryptString(new string(' ', (64 << 20) + 1)))
        );

    [Fact]
    public void A_key_that_is_too_short_is_rejected() =>
        Assert.Throws<ArgumentException>(() => new WebEncryption(RandomNumberGenerator.GetBytes(15)));
}
