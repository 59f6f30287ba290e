/*
 * Holds the switches and button names of a scripted login and finds the two developer screens in
 * the scenes. LoginSequence may open those screens only when their stage comes, so a search that
 * finds nothing is repeated at the next read.
 */
#nullable disable
using Vantro.Engine;
using Vantro.Orvex.Login;
using Vantro.Orvex.Login.Screens;

/// <summary>What a scripted login of a developer scene presses.</summary>
public class AutoLoginSettings : Behaviour
{
    [Stored] public bool _autoLogin;
    [Stored] public bool _tryToReuseAccount = true;
    [Stored] public string _goButtonName = "GoButton";
    [Stored] public string _loginButtonName = "LoginButton";
    [Stored] public string _randomButtonName = "CreateRandomUserButton";

    EnvironmentSelect _environmentSelectCached;
    LoginMenu _loginMenuCached;

    public EnvironmentSelect EnvironmentSelect => _environmentSelectCached == null ? _environmentSelectCached = Scenes.FindAny<EnvironmentSelect>() : _environmentSelectCached;
    public LoginMenu LoginMenu => _loginMenuCached == null ? _loginMenuCached = Scenes.FindAny<LoginMenu>() : _loginMenuCached;
}
