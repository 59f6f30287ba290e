/*
 * Tells kinds of requests apart; an unset value is Undefined.
 */
namespace Vantro.Networking.Core;

public enum RequestMethod
{
    Undefined, Get, Post, Delete
}
