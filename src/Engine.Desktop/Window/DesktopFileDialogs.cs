/*
 * Opens a folder or save dialog through SDL and hands the chosen path to a callback. Show returns
 * without a result; SDL calls Take later, which rebuilds the question from a handle and posts the
 * answer to the main thread.
 */
using System;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Vantro.Engine.Desktop;

/// <summary>The system's dialogs. It may answer on a thread of its own.</summary>
internal static unsafe class DesktopFileDialogs
{
    public static void Show(DesktopWindow window, FileQuestion question, Action<string?> answer)
    {
        var wishes = SDL_CreateProperties();
        SDL_SetPointerProperty(wishes, SDL_PROP_FILE_DIALOG_WINDOW_POINTER, (nint)window.Handle);
        SDL_SetStringProperty(wishes, SDL_PROP_FILE_DIALOG_TITLE_STRING, question.Title);
        SDL_SetStringProperty(wishes, SDL_PROP_FILE_DIALOG_LOCATION_STRING, question.Path);
        var kind = question.Extension is null ? SDL_FileDialogType.SDL_FILEDIALOG_OPENFOLDER : SDL_FileDialogType.SDL_FILEDIALOG_SAVEFILE;
        // The handle keeps question and callback alive while only native code knows of them. Take
        // frees it, so it must run just once for each dialog.
        SDL_ShowFileDialogWithProperties(kind, &Take, GCHandle.ToIntPtr(GCHandle.Alloc((question, answer))), wishes);
        SDL_DestroyProperties(wishes);
    }

    /// <param name="paths">Null after a failure, and empty when the player chose none.</param>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Take(nint asked, byte** paths, int filter)
    {
        var handle = GCHandle.FromIntPtr(asked);
        var (question, answer) = ((FileQuestion, Action<string?>))handle.Target!;
        handle.Free();
        // Null stays null for a failure, while a list without a first entry becomes an empty
        // string.
        var path = paths == null ? null : Marshal.PtrToStringUTF8((nint)paths[0]) ?? "";
        // With the extension "txt", "save" becomes "save.txt" and "save.old" stays. Folders have
        // no extension to add.
        if (!string.IsNullOrEmpty(path) && question.Extension is { } extension && !System.IO.Path.HasExtension(path))
        {
            path = $"{path}.{extension}";
        }

        MainThread.Post(() => answer(path));
    }
}
