using System;

namespace Vantro.Client.UI;

/// <summary>Has one of a few states, and tells when it changes.</summary>
public interface ISwitchState<T> where T : struct, Enum
{
    event Action<T> OnStateChanged;

    T State { get; set; }
}
