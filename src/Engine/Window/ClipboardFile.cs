/*
 * Offers one file on the system clipboard in several forms. Copy prepares the bytes of each form
 * and hands SDL a handle to them with two callbacks: Give answers a paste with the form asked for,
 * and Drop frees everything once the clipboard no longer needs it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace Solvira.Engine;

/// <summary>A file on the clipboard: folders take it as a file, and messages take a picture as what it shows.</summary>
internal static unsafe class ClipboardFile
{
    public static bool Copy(string path)
    {
        // The path must be absolute, or the Uri constructor throws.
        Dictionary<string, SKData> forms = new()
        {
            ["text/uri-list"] = SKData.CreateCopy(Encoding.UTF8.GetBytes(new Uri(path).AbsoluteUri + "\r\n")),
        };
        if (Path.GetExtension(path).Equals(".png", StringComparison.OrdinalIgnoreCase) && SKData.Create(path) is { } picture)
            forms["image/png"] = picture;
        // The handle keeps the dictionary alive while only native code knows of it; Drop releases
        // it.
        return SDL_SetClipboardData(&Give, &Drop, GCHandle.ToIntPtr(GCHandle.Alloc(forms)), [.. forms.Keys]);
    }

    /// <summary>Whoever pastes asks for the form that it understands.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Give(nint forms, byte* type, nuint* size)
    {
        *size = 0;
        if (Marshal.PtrToStringUTF8((nint)type) is not { } name || !Forms(forms).TryGetValue(name, out SKData? data))
            return 0;
        *size = (nuint)data.Size;
        // The pointer stays valid because the dictionary holds the data until Drop.
        return data.Data;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Drop(nint forms)
    {
        foreach (SKData data in Forms(forms).Values)
            data.Dispose();
        GCHandle.FromIntPtr(forms).Free();
    }

    private static Dictionary<string, SKData> Forms(nint forms) => (Dictionary<string, SKData>)GCHandle.FromIntPtr(forms).Target!;
}
