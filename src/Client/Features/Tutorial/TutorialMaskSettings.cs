using System;
using Vantro.Client.Core;

namespace Vantro.Orvex.Tutorial;

[Serializable]
[NotBuilt]
public class TutorialMaskSettings
{
}
