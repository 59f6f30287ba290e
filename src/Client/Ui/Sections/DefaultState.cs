using System;

namespace Vantro.Client.UI;

/// <summary>For the pages that no other state names.</summary>
[Serializable]
public class DefaultState : MovementState
{
}
