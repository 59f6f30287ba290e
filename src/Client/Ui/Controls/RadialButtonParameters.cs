/*
 * Carries what a radial button is for; RadialButton loads its sprite by IconName.
 */
using System;

namespace Vantro.Client.UI;

[Serializable]
public class RadialButtonParameters
{
    [Stored] public RadialButtonAction Action;
    [Stored] public string StringParameter = "";
    [Stored] public int IntParameter;
    [Stored] public string IconName = "";
}
