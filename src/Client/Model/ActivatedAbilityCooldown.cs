/*
 * An empty type that carries no cooldown state of its own.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class ActivatedAbilityCooldown;
