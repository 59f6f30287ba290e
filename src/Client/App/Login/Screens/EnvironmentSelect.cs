using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.Screens;

[NotBuilt]
public class EnvironmentSelect : Behaviour
{
    public static string SelectedEnvironmentName => "";
}
