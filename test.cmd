@echo off
rem Runs every test. Usage: test [more arguments for 'dotnet test']
cd /d "%~dp0"
call tools\setup.cmd || exit /b 1
dotnet tool restore --verbosity quiet || exit /b 1
dotnet csharpier check . || exit /b 1
dotnet build Game.slnx --nologo --verbosity quiet || exit /b 1
dotnet test Game.slnx --no-build --nologo %*
