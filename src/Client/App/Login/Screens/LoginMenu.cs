using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Login.Screens;

[NotBuilt]
public class LoginMenu : Behaviour
{
    public bool UserInputValidDetails => false;
}
