using System.Collections.Generic;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>What checks look at: all files, all texts, and every value that the files set.</summary>
public sealed record CheckedContent(ContentTree Tree, ContentLoader Loader, TextBook Texts, IReadOnlyList<AuthoredValue> Values, string SourceFolder);
