using System;
using System.Collections.Generic;

namespace Orvex.LocalServer.Texts;

/// <param name="Changed">Clients that hold an older copy fetch it again.</param>
internal sealed record TextCategory(string Name, IReadOnlyList<TextEntry> Entries, DateTime Changed);
