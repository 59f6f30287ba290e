using System;

namespace Vantro.Client.UI;

/// <summary>Holds for the pages that no other state names.</summary>
[Serializable]
public class DefaultState : MovementState
{
}
