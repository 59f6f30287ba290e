using System;
using Vantro.Engine.Login.Orvex;

namespace Vantro.Orvex.Accounts;

/// <summary>One login, to be looked at once a frame.</summary>
public class AuthenticationOperation
{
    State _state;

    public AuthenticationOperation(IAccountInfo? accountInfo, State state) => (AccountInfo, _state) = (accountInfo, state);

    public IAccountInfo? AccountInfo { get; }
    public GSError Error { get; set; } = new();

    /// <summary>How often the request of the current step was tried again.</summary>
    public int CurrentRetry { get; set; }
    public int MaxRetries { get; set; }

    public bool HasError => _state == State.Error;

    public State Status
    {
        set => _state = value;
    }

    public bool IsDone => _state switch
    {
        State.Error or State.Completed => true,
        > State.Error and < State.Completed => false,
        _ => throw new ArgumentOutOfRangeException(nameof(Status)),
    };
}
