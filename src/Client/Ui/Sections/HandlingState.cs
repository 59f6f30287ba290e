using System;
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.UI;

/// <summary>Takes care of the pages that it names.</summary>
[Serializable]
public class HandlingState : MovementState
{
    [Stored] public List<ScreenSection> HandledConfigs = new();
}
