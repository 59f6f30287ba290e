/*
 * Repeats the names Switch and Phase in another namespace to make short names ambiguous.
 */
using Vantro.Engine;

namespace Orvex.Engine.Tests.Content.Twins;

internal sealed class Switch : Behaviour;

internal enum Phase
{
    New,
    Waning,
}
