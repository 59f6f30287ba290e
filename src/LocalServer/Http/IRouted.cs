namespace Orvex.LocalServer.Http;

/// <summary>What a path can lead to: a <see cref="Handler"/> or a <see cref="SocketHandler"/>.</summary>
internal interface IRouted
{
    /// <summary>Throws a <see cref="Refusal"/> when the caller may not ask here. Runs inside a transaction.</summary>
    void Admit(Call call);

    /// <summary>The reply to a request that was refused or failed; nothing that it wrote stays.</summary>
    Reply Refuse(Call call, Refusal refusal);
}
