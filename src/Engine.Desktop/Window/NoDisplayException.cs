using System;

namespace Vantro.Engine.Desktop;

/// <summary>There is nothing to show a window on. The message is one line that a player can act on.</summary>
public sealed class NoDisplayException(string message) : Exception(message);
