namespace ZORV_HORDE.Data;

/// <summary>One mail, with what the player has done with it.</summary>
public sealed class PlayerDataMailbox
{
    public MailboxBody? Body;
    public string NewsId = "";
    public DateTime Timestamp;
    public string Title = "";
    public bool read;
    public bool deleted;
    public bool collected;
}

public sealed class MailboxBody
{
    public MailboxBodyItems itemDescription = new();
}

/// <summary>What a mail says, and the item that it brings.</summary>
public sealed class MailboxBodyItems
{
    public string description = "";
    public string itemId = "";
}

/// <summary>A mail as the mailbox screen lists it.</summary>
public sealed class MailboxItemData(string newsId, string title, MailboxBody? body, DateTime timeStamp)
{
    public string title = title;
    public MailboxBody? Body = body;
    public DateTime timeStamp = timeStamp;
    public string NewsId = newsId;
}
