using System;

namespace Vantro.Engine;

/// <summary>The desktop's own dialogs for files and folders.</summary>
public static class FileDialogs
{
    /// <summary>Answers later, on the main thread: a path, an empty text for "cancel", or null where there are no such dialogs.</summary>
    public static Action<FileQuestion, Action<string?>> Host { get; set; } = static (_, answer) => answer(null);
}
