using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Where a panel goes on the pages of its screen that are named here.</summary>
[Serializable]
public class HandlingState : MovementState
{
    [Stored] public List<ScreenSection> HandledConfigs = new();
}
