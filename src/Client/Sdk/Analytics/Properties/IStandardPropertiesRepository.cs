using System;
using System.Collections;
using System.Collections.Generic;

namespace Halvane;

/// <summary>What the collector wants to know of every device.</summary>
public interface IStandardPropertiesRepository
{
    Dictionary<string, object?> GetStandardProperties();

    /// <summary>Has to be run as a routine: some ids take their time.</summary>
    IEnumerator PopulateRegisterStandardProperties(Action<Dictionary<string, object?>> callback);
}
