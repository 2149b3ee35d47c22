using System.Runtime.InteropServices;
using System.Security;

namespace Orrik.Foundation;

/// <summary>Writes ASCII text to a protected string, and reads it as bytes.</summary>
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

    /// <summary>Returns the text with one byte per character. The caller should clear the array after use.</summary>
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
