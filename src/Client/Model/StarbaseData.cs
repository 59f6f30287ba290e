/*
 * Shares one current ceasefire across the whole process through a static property.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class StarbaseData
{
    public static Ceasefire CurrentCeaseFire { get; set; }
}
