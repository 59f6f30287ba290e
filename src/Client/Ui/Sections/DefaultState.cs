using System;

namespace Vantro.Client.UI;

/// <summary>Where a panel goes on those pages of its screen that no <see cref="HandlingState"/> names.</summary>
[Serializable]
public class DefaultState : MovementState
{
}
