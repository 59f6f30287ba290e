using System;
using System.Security.Cryptography;

namespace Orvex.LocalServer.Http;

/// <summary>Answers one path. Found by its <see cref="RouteAttribute"/>, made once, called by one request at a time, unless it is <see cref="IWithoutStore"/>.</summary>
internal abstract class Handler : IRouted
{
    /// <summary>How many bytes of a body are taken, packed and unpacked. What handlers make of them holds up others.</summary>
    public virtual int LargestBody => RequestBody.Usual;

    /// <summary>By which session the request is signed in, if by any: each account has its own share of the server.</summary>
    public virtual string SessionOf(Call call) => call.Session;

    /// <summary>
    /// What a repeated request has to bring again to get the first reply, which may hold a session: whoever only knows its id gets none. Passwords and most sessions stand in the body.
    /// </summary>
    public virtual string ProofOf(Call call) => Convert.ToHexStringLower(SHA256.HashData(call.Body));

    public virtual void Admit(Call call)
    {
    }

    /// <summary>
    /// Runs inside a transaction that is committed before the reply leaves. What must not happen unless it is, goes through
    /// <see cref="Storage.Database.AfterCommit"/>.
    /// </summary>
    public abstract Reply Answer(Call call);

    public virtual Reply Refuse(Call call, Refusal refusal) => Reply.Text(refusal.Message, status: 400);
}
