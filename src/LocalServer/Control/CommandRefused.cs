using System;

namespace Orvex.LocalServer.Control;

/// <summary>The words are right, but the game has nothing that they could be about. What it says is printed.</summary>
internal sealed class CommandRefused(string message) : Exception(message);
