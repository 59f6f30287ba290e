using System;
using System.Collections.Generic;

namespace Vantro.Engine.Content;

/// <summary>Where a loader finds what files refer to: open bundles in the game, folders in the build.</summary>
public interface IAssetSource
{
    AuthoredFile? Open(string id);

    /// <summary>The ids of all authored files in a folder and those below it, in the order of the alphabet.</summary>
    IEnumerable<string> FilesIn(string folder);

    /// <summary>The template that an element of this name includes; null when there is none.</summary>
    string? TemplateOf(string element);

    /// <summary>A picture, sound or other asset that isn't an authored file; null when it is missing.</summary>
    object? Load(string id, Type type);
}
