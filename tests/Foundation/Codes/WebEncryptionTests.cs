using System.Security.Cryptography;
using Orrik.Foundation;

namespace Velmora.Tests;

public class WebEncryptionTests
{
    static readonly WebEncryption cipher = new(Convert.FromHexString("2b7e151628aed2a6abf7158809cf4f3c"));

    // The published example of the counter mode: four blocks, and a part of one.
    [Theory]
    [InlineData(
        "874d6191b620e3261bef6864990db6ce9806f66b7970fdff8617187bb9fffdff5ae4df3edbd5d35e5b4f09020db03eab1e031dda2fbe03d1792170a0f3009cee",
        "6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e5130c81c46a35ce411e5fbc1191a0a52eff69f2445df4f9b17ad2b417be66c3710"
    )]
    [InlineData("874d61", "6bc1be")]
    public void TheCounterModeIsThePublishedOne(string hidden, string plain) =>
        Assert.Equal(
            plain,
            Convert.ToHexStringLower(
                cipher.DecryptBytes(Convert.FromHexString(hidden + "f0f1f2f3f4f5f6f7f8f9fafbfcfdfeff"))
            )
        );

    [Fact]
    public void AfterTheLastNumberTheCounterStandsAt0()
    {
        const string Any = "00000000000000000000000000000000";
        const string ZeroEnciphered = "7df76b0c1ab899b33e42f047b91b546f";
        const string Last = "ffffffffffffffffffffffffffffffff";

        Assert.Equal(new byte[16], cipher.DecryptBytes(Convert.FromHexString(Any + ZeroEnciphered + Last))[16..]);
    }

    [Fact]
    public void TheSameTextIsHiddenDifferentlyEachTime()
    {
        const string Text = """{"nickname":"별 ★"}""";
        string[] hidden = [cipher.EncryptString(Text), cipher.EncryptString(Text)];

        Assert.NotEqual(hidden[0], hidden[1]);
        Assert.Equal([Text, Text], hidden.Select(cipher.DecryptString));
        Assert.All(hidden, static text => Assert.DoesNotContain((byte)0, Convert.FromBase64String(text)[^16..]));
    }

    [Theory]
    [InlineData("no Base64")]
    [InlineData("")]
    [InlineData("MDEyMzQ1Njc4OTAxMjM0NQ==")] // 16 bytes
    [InlineData("MDEyMzQ1Njc4OTAxMjM0NTY3ODkwMTIzNDU2Nzg5")]
    public void WhatNobodyHidIsRefused(string text) =>
        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(text));

    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    [InlineData(40)]
    public void ADamagedTextIsRefused(int place)
    {
        var bytes = Convert.FromBase64String(cipher.EncryptString("""{"id":25,"result":{"gold":1000,"level":7}}"""));
        bytes[place] ^= 1;

        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(Convert.ToBase64String(bytes)));
        Assert.Throws<InvalidDataException>(() => cipher.DecryptString(Convert.ToBase64String(bytes[..^3])));
    }

    [Fact]
    public void ABodyThatUnpacksWithoutEndIsRefused() =>
        Assert.Throws<InvalidDataException>(() =>
            cipher.DecryptString(cipher.EncryptString(new string(' ', (64 << 20) + 1)))
        );

    [Fact]
    public void AKeyHas16Bytes() =>
        Assert.Throws<ArgumentException>(() => new WebEncryption(RandomNumberGenerator.GetBytes(15)));
}
