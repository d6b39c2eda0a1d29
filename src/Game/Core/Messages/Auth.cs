namespace Solvira.Core.Messages.Auth;

/// <summary>The player is signed in to the game server.</summary>
public sealed class AuthSignInEvent : IMessage
{
    public string MinRequiredVersion = "";
    public bool LoginBan;
}

/// <summary>The player is signed out.</summary>
public sealed class AuthSignOutEvent : IMessage;

/// <summary>Signing in or linking an account failed, with words for the player.</summary>
public sealed class AuthFailedEvent : IMessage
{
    public string Message = "";
}

/// <summary>The network or the server failed.</summary>
public sealed class NetworkFailureEvent : IMessage;

/// <summary>The player has signed in on another device, where the game goes on.</summary>
public sealed class PlayedElsewhereMessage : IMessage;

/// <summary>The look for newer content has ended.</summary>
public sealed class CatalogUpdateEndMessage : IMessage;

/// <summary>The player is being asked about a download.</summary>
public sealed class ResourceDownloadWindowOpenMessage : IMessage;

/// <summary>A promotion code was accepted.</summary>
public sealed class PromotionCodeRegisteredEvent : IMessage;

/// <summary>The login rewards were put away.</summary>
public sealed class LoginRewardsWindowClosedMessage : IMessage;

/// <summary>The special rewards were put away.</summary>
public sealed class SpecialRewardsWindowClosedMessage : IMessage;
