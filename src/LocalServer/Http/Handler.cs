namespace Orvex.LocalServer.Http;

/// <summary>Answers one path. Found by its <see cref="RouteAttribute"/>, made once, called by one request at a time.</summary>
internal abstract class Handler : IRouted
{
    /// <summary>
    /// Runs inside a transaction that is committed before the reply leaves. What must not happen unless it is, goes through
    /// <see cref="Storage.Database.AfterCommit"/>.
    /// </summary>
    public abstract Reply Answer(Call call);

    public virtual Reply Refuse(Call call, Refusal refusal) => Reply.Text(refusal.Message, status: 400);
}
