using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>One of the player's contacts, as the list and the details show them.</summary>
public sealed class ContactItemViewModel : ViewModelBase
{
    public int Id { get; init; }
    public string Name { get; init; } = "";
    public ContactType Type { get; init; }

    /// <summary>None for an act, whose people the career knows.</summary>
    public string? Gender { get; init; }

    public int Level { get; init; }

    /// <summary>A week's salary, or the fee for a session.</summary>
    public int Cost { get; init; }

    public decimal CutPercentage { get; init; }
    public string Region { get; init; } = "";
    public IReadOnlyList<TraitButton> Traits { get; init; } = [];

    public string Genre { get; set => SetProperty(ref field, value); } = "";

    /// <summary>The genre, or a manager's region.</summary>
    public string Subtitle { get; set => Change(ref field, value, [nameof(Detail)]); } = "";

    /// <summary>How an act that dislikes the player gets on with them; empty for anybody else.</summary>
    public string Dislike { get; init; } = "";

    /// <summary>0 to 100.</summary>
    public float Closeness { get; set => Change(ref field, value, [nameof(ClosenessPercentage), nameof(ClosenessText), nameof(ClosenessColor)]); }

    public bool IsHired
    {
        get;
        set => Change(ref field, value,
        [
            nameof(StatusBadgeText), nameof(StatusBadgeColor), nameof(HasStatus), nameof(ShowHireButton), nameof(ShowFireButton), nameof(HireFireButtonText),
            nameof(ShowActionButton), nameof(ShowDeleteButton), nameof(IsPlaceTaken), nameof(ClosenessText)
        ]);
    }

    /// <summary>The contact shares what comes in, and takes no fee.</summary>
    public bool IsPartner { get; init; }

    /// <summary>This manager works for the player.</summary>
    public bool IsCurrentManager { get; set => Change(ref field, value, [nameof(ShowActionButton)]); }

    /// <summary>There is one manager at a time: while one works for the player, the others can't be hired.</summary>
    public bool ManagerActionsEnabled
    {
        get;
        set => Change(ref field, value, [nameof(ShowActionButton), nameof(ShowHireButton), nameof(ShowFireButton), nameof(IsPlaceTaken)]);
    } = true;

    public bool IsFavorite { get; set => Change(ref field, value, [nameof(StarIcon)]); }

    /// <summary>The details show this one.</summary>
    public bool IsInFront { get; set => SetProperty(ref field, value); }

    public string TypeText => Type.ToString();
    public string Detail => TypeText + " • " + Subtitle;

    /// <summary>Where one meets people of this trade, as a step of the scene.</summary>
    public string Place =>
        Type switch { ContactType.Manager => "manager", ContactType.Producer => "producer", ContactType.Songwriter => "songwriter", _ => "act" };

    public int Stars => Math.Clamp(Level, 0, 5);
    public string LevelText => Type == ContactType.Manager ? $"Level {Level} Manager" : $"Level {Level}";

    /// <summary>Managers are paid for four weeks at once.</summary>
    public string CostFormatted => Type == ContactType.Manager ? UIMaster.Dollars(Cost * ManagerPay.WeeksInMonth) : IsPartner ? "Free" : MoneyText(Cost);

    public string CostUnit => Type == ContactType.Manager ? "every four weeks" : "a session";

    /// <summary>Songwriters write with friends for nothing.</summary>
    public bool ShowCost => Type is ContactType.Manager or ContactType.Producer && (Cost > 0 || IsPartner);

    public bool ShowCutPercentage => Type == ContactType.Manager && CutPercentage > 0;
    public string CutPercentageFormatted => ManagerPay.Percent(CutPercentage);

    /// <summary>Managers are paid, and neither come closer nor drift away.</summary>
    public bool HasCloseness => Type != ContactType.Manager;

    public double ClosenessPercentage => Math.Clamp(Closeness, 0, 100);
    public string ClosenessText => Closeness switch
    {
        _ when !HasCloseness => IsHired ? "Your manager" : "",
        >= 90 => "Best Friend",
        >= 75 => "Close Friend",
        >= 60 => "Good Friend",
        >= 40 => "Friend",
        >= 25 => "Acquaintance",
        >= 10 => "Distant",
        _ => Dislike == "" ? "Stranger" : Dislike
    };
    public string ClosenessColor => Closeness switch { >= 75 => Tone.Good, >= 50 => Tone.Fair, >= 25 => Tone.Waiting, _ => Tone.Quiet };

    /// <summary>Only managers are paid while nothing is done: whoever else has stayed is paid by the session, or not at all.</summary>
    public string StatusBadgeText => IsPartner ? "PARTNER" : !IsHired ? "AVAILABLE" : Type == ContactType.Manager ? "HIRED" : "WORKS WITH YOU";
    public string StatusBadgeColor => HasStatus ? Tone.Good : Tone.Quiet;
    public bool HasStatus => IsHired || IsPartner;
    public bool ShowActionButton => Type == ContactType.Manager && (ManagerActionsEnabled || IsHired || IsCurrentManager);
    public bool IsPlaceTaken => Type == ContactType.Manager && !ShowActionButton;
    public bool ShowHireButton => ShowActionButton && !IsHired;
    public bool ShowFireButton => ShowActionButton && IsHired;
    public string HireFireButtonText => IsHired ? "Fire" : "Hire";
    public bool ShowStarButton => Type == ContactType.Songwriter;
    public string StarIcon => IsFavorite ? "\uf005" : "\uf006";

    /// <summary>Who works as the player's manager has to be fired first.</summary>
    public bool ShowDeleteButton => Type != ContactType.Manager || !IsHired;

    /// <summary>What reaching out to them is for; none where there is nothing to do together.</summary>
    public string WorkText => Type switch { ContactType.Songwriter => "Ask for a song", ContactType.Producer => "Record with them", _ => "" };

    /// <summary>What it brings to be close to a songwriter, or to an act that asks for songs.</summary>
    public string GoodTerms => Type switch
    {
        ContactType.Songwriter => "Writers who know you well write better songs.",
        ContactType.Artist when AchievementManager.playerStats.CareerType != CareerKind.Artist =>
            "Once your closeness is 50, working for them teaches you their genre.",
        _ => ""
    };

    public bool CanChangeGenre => Type is ContactType.Songwriter or ContactType.Producer;
    public bool HasTraits => Traits.Count > 0;

    /// <summary>999, $13K, $2.5M: what people and teams cost.</summary>
    public static string MoneyText(int cost) => cost switch
    {
        > 999_999 => $"${cost / 1_000_000f:F1}M",
        > 999 => $"${cost / 1_000f:F0}K",
        _ => UIMaster.Dollars(cost)
    };

    /// <param name="shown">What is shown of it.</param>
    private void Change<T>(ref T field, T value, ReadOnlySpan<string> shown, [CallerMemberName] string name = "")
    {
        if (!SetProperty(ref field, value, name))
            return;
        foreach (var part in shown)
            OnPropertyChanged(part);
    }
}
