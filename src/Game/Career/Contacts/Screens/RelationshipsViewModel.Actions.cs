/*
 * Carries out what the player does with a contact: hiring, firing, working together, favouring,
 * changing genre and removing. Hiring, firing and the other edits write to the database inside
 * Try, and the item view models and toasts follow only when Try returns true. Managers go through
 * ManagerHiring, and each hire or firing is followed by ShowWhoCanBeHired, because one hired
 * manager decides what the others offer. Removal also changes the list itself, so it ends in
 * ApplyFilter.
 */
namespace KEL;

/// <summary>What the player can do with a contact.</summary>
public sealed partial class RelationshipsViewModel
{
    private void HireFireContact(ContactItemViewModel contact)
    {
        // A manager is hired only if AskToHire calls back. Songwriters and producers are hired and
        // fired at once, and firing a manager needs the player's confirmation.
        if (contact is { IsHired: false, Type: ContactType.Manager })
            ManagerHiring.AskToHire(contact.Id, () => Hire(contact));
        else if (!contact.IsHired)
            Hire(contact);
        else if (contact.Type != ContactType.Manager)
            Fire(contact);
        else
            Shell.Question("Confirm Fire", $"Are you sure you want to fire {contact.Name}?  You will lose all their assigned tasks and campaigns. They still get the {UIMaster.Dollars(ManagerPay.Owed)} they've earned.", "Fire", "Cancel", () => Fire(contact), isLoss: true);
    }

    private void Hire(ContactItemViewModel contact)
    {
        if (!Try("hiring " + contact.Name, () => SetHired(contact, true)))
            return;
        if (contact.Type == ContactType.Manager)
        {
            // Hiring one manager ends the time of any other, so both flags are set on each
            // manager: true for the one hired, false for the rest.
            foreach (var manager in allContacts.Where(other => other.Type == ContactType.Manager))
                manager.IsHired = manager.IsCurrentManager = manager == contact;
        }

        contact.IsHired = true;
        // Has to come after the IsHired flags are set, since it reads them.
        ShowWhoCanBeHired();
        main?.ShowToast($"Hired {contact.Name}!", "\uf164", Tone.Good, 3000);
    }

    private void Fire(ContactItemViewModel contact)
    {
        if (!Try("firing " + contact.Name, () => SetHired(contact, false)))
            return;
        contact.IsHired = contact.IsCurrentManager = false;
        ShowWhoCanBeHired();
        main?.ShowToast("Fired " + contact.Name, "\uf1f8", Tone.Bad, 3000);
    }

    /// <summary>
    /// Songwriters and producers only need their flag changed, in a table and an ID column both
    /// named after the type: Songwriters and SongwriterID. Managers are left to ManagerHiring.
    /// </summary>
    private static void SetHired(ContactItemViewModel contact, bool isHired)
    {
        if (contact.Type != ContactType.Manager)
            Db.Execute($"UPDATE {contact.Type}s SET isHired = ? WHERE {contact.Type}ID = ?", isHired, contact.Id);
        else if (isHired)
            ManagerHiring.Hire(contact.Id);
        else
            ManagerHiring.Fire(contact.Id);
    }

    private void ShowWhoCanBeHired()
    {
        var managers = allContacts.FindAll(contact => contact.Type == ContactType.Manager);
        var isAnyHired = managers.Exists(manager => manager.IsHired);
        // With three managers and one of them hired, that one stays enabled and the other two are
        // disabled. With none hired, all three are enabled.
        foreach (var manager in managers)
            manager.ManagerActionsEnabled = !isAnyHired || manager.IsHired;
    }

    private void FindManager()
    {
        // A text means that the call failed and says why; null means that there is a new manager
        // to load.
        if (ManagerHiring.Call() is { } refusal)
        {
            main?.ShowErrorToast(refusal, 3000);
            return;
        }
        LoadContacts();
        // The last manager in load order is taken as the one just found, and is opened even if the
        // current filter hides them.
        if (allContacts.FindLast(contact => contact.Type == ContactType.Manager) is { } found)
            OpenContactDetails(found);
    }

    /// <summary>The contact comes to work: a song with a writer, a session with a producer.</summary>
    private void ReachOut(ContactItemViewModel contact)
    {
        main?.ShowToast($"Reaching out to {contact.Name}...", "\uf0e0", Tone.Marked, 3000);
        WorkTogether.Begin(contact.Type, new(contact.Type == ContactType.Songwriter ? MakerKind.Songwriter : MakerKind.Producer, contact.Name, contact.Id));
    }

    private void ToggleFavorite(ContactItemViewModel contact)
    {
        if (contact.Type != ContactType.Songwriter)
            return;
        // Worked out before the write, and given to the contact only after it. The list isn't
        // sorted again here: favourites come first by the query's order, so the new place shows
        // after the next load.
        var isFavorite = !contact.IsFavorite;
        if (!Try("toggling favorite", () => Db.Execute("UPDATE Songwriters SET isFavorite = ? WHERE SongwriterID = ?", isFavorite, contact.Id)))
            return;
        contact.IsFavorite = isFavorite;
        if (isFavorite)
            main?.ShowToast($"★ {contact.Name} added to favorites", "\uf005", Tone.Gold, 3000);
        else
            main?.ShowToast(contact.Name + " removed from favorites", "\uf006", Tone.Quiet, 3000);
    }

    private void ChangeGenre()
    {
        // Runs on each change of SelectedGenreForChange, also when another contact is selected. In
        // that case the genre equals the contact's own, and nothing is written.
        if (SelectedContact is not { CanChangeGenre: true } contact || string.IsNullOrWhiteSpace(SelectedGenreForChange) || SelectedGenreForChange == contact.Genre)
            return;
        var genre = SelectedGenreForChange;
        if (!Try("changing genre", () =>
        {
            Db.Execute($"UPDATE {contact.Type}s SET GenreSpecialty = ? WHERE {contact.Type}ID = ?", genre, contact.Id);
            // Gets no genre, only the member, so the member's row has to be updated first.
            TeamGenres.UpdateTeamGenresForMember(contact.Type, contact.Id);
        }))
        {
            return;
        }

        // For songwriters and producers the subtitle is the genre, so both change together;
        // Subtitle also refreshes Detail.
        contact.Genre = contact.Subtitle = genre;
        main?.ShowToast($"Changed {contact.Name.Possessive()} genre to {genre}", "\uf02b", Tone.Good, 3000);
    }

    private void AskToDelete(ContactItemViewModel contact) => Shell.Question(
        "Remove Contact", $"Are you sure you want to remove {contact.Name} from your contacts?{(contact.Type == ContactType.Artist ? "" : " You'll lose their number for good.")}{(IsInTeams(contact) ? " They'll leave your teams, too." : "")}",
        "Remove", "Cancel", () => DeleteContact(contact), isLoss: true);

    /// <summary>A deleted contact stays in the world, but the player has lost their number.</summary>
    private void DeleteContact(ContactItemViewModel contact)
    {
        // Asked again when the player confirms, so a manager who is hired by then stays.
        if (!contact.ShowDeleteButton || !Try("removing contact", () => Forget(contact)))
            return;
        // Must come before ApplyFilter, which then finds the selected contact gone and selects the
        // first one left.
        allContacts.Remove(contact);
        IsDetailsPanelVisible = false;
        ApplyFilter();
        main?.ShowToast($"Removed {contact.Name} from contacts", "\uf1f8", Tone.Bad, 3000);
    }

    private static void Forget(ContactItemViewModel contact)
    {
        // An act's own row stays untouched; only the relationship to the player is marked below.
        if (contact.Type != ContactType.Artist)
            Db.Execute($"UPDATE {contact.Type}s SET isDeleted = 1 WHERE {contact.Type}ID = ?", contact.Id);
        // Managers keep their relationship in their own table, so they have no row here. The
        // column is bandRowid for an act, and otherwise named after the type, as in ProducerRowid.
        if (contact.Type != ContactType.Manager)
            Db.Execute($"UPDATE relationships SET isDeleted = 1 WHERE {(contact.Type == ContactType.Artist ? "band" : contact.Type)}Rowid = ?", contact.Id);
        if (IsInTeams(contact))
            TeamData.LeaveAll(contact.Type, contact.Id);
    }

    /// <summary>The artists of a team are the player's own band.</summary>
    private static bool IsInTeams(ContactItemViewModel contact) =>
        contact.Type is ContactType.Songwriter or ContactType.Producer && TeamData.HasInAny(contact.Type, contact.Id);

    /// <summary>Nothing is shown as done that wasn't.</summary>
    private bool Try(string what, Action change)
    {
        // Only a DatabaseException becomes a toast and false; other exceptions reach the caller.
        // The text in what follows the word "Error", as in "Error toggling favorite".
        try
        {
            change();
            return true;
        }
        catch (DatabaseException failure)
        {
            Log.Error($"[RelationshipsViewModel] Error {what}: {failure.Message}");
            main?.ShowErrorToast("Error " + what, 3000);
            return false;
        }
    }
}
