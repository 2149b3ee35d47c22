using System.Runtime.InteropServices;
using System.Security;

namespace Orrik.Foundation;

/// <summary>Puts ASCII text into a protected string, and takes it out as bytes.</summary>
public static class SecureStringExtensions
{
    public static void Append(this SecureString secret, string text)
    {
        foreach (char character in text)
        {
            if (!char.IsAscii(character))
                throw new ArgumentException("A protected text takes only ASCII characters.");
            secret.AppendChar(character);
        }
    }

    /// <summary>One byte for each character. The caller clears them after use.</summary>
    public static byte[] ToAnsiBytes(this SecureString secret)
    {
        nint unprotected = Marshal.SecureStringToGlobalAllocAnsi(secret);
        try
        {
            var bytes = new byte[secret.Length];
            Marshal.Copy(unprotected, bytes, 0, bytes.Length);
            return bytes;
        }
        finally
        {
            Marshal.ZeroFreeGlobalAllocAnsi(unprotected);
        }
    }
}
