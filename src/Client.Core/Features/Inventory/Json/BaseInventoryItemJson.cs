/*
 * Lets the assembly set the expiry time, which others can just read.
 */
using System;

namespace Vantro.OrvexServer.Models;

public partial class BaseInventoryItemJson
{
    internal DateTime _expiryTime;

    public DateTime ExpiryTime => _expiryTime;
}
