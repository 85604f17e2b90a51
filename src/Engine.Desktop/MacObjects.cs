/*
 * Reaches the Objective-C runtime through its C functions: classes and method names are looked up
 * by their text, then code is added to a class or put in place of its own, or a message is sent.
 * The code handed over must be an unmanaged function that takes the object and the method's name
 * first.
 */
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Pebblewick.Engine.Desktop;

/// <summary>The objects of macOS: finds their kinds, sends them messages, and gives them code of ours.</summary>
[SupportedOSPlatform("macos")]
static partial class MacObjects
{
    const string Library = "/usr/lib/libobjc.A.dylib";

    /// <summary>
    /// The result is dropped: the runtime adds nothing when the class itself already has such a
    /// method.
    /// </summary>
    public static void Add(string type, string name, nint code, string types) => _ = class_addMethod(objc_getClass(type), sel_registerName(name), code, types);

    /// <summary>The code that was there.</summary>
    public static nint Replace(string type, string name, nint code, string types) => class_replaceMethod(objc_getClass(type), sel_registerName(name), code, types);

    /// <summary>
    /// For messages without arguments that answer with a pointer. A message to 0 answers 0, so
    /// calls can be nested without a check between them.
    /// </summary>
    public static nint Ask(nint about, string what) => objc_msgSend(about, sel_registerName(what));

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint objc_getClass(string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint sel_registerName(string name);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial byte class_addMethod(nint type, nint name, nint code, string types);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint class_replaceMethod(nint type, nint name, nint code, string types);

    [LibraryImport(Library)]
    private static partial nint objc_msgSend(nint about, nint name);
}
