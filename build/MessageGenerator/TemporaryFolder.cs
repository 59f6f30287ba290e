/*
 * Makes a uniquely named temporary folder and deletes it, contents included, on disposal.
 */
using System;
using System.IO;

namespace Orvex.Build.Messages;

sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("messages-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
